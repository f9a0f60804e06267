#!/bin/bash
# The window's icon: Maple's face on a tile. Run from the repository's root, after "maple" was made.
convert \( -size 256x256 radial-gradient:'#4FE0CB-#12908F' \) \
    \( content/sprites/maple.png -crop 440x440+122+146 +repage -resize 236x236 \) -gravity south -composite \
    \( -size 256x256 xc:black -fill white -draw 'roundrectangle 4,4 251,251 52,52' \) -alpha off -compose CopyOpacity -composite \
    -compose Over -fill none -stroke '#2B1838' -strokewidth 10 -draw 'roundrectangle 6,6 249,249 50,50' \
    -strip -define png:exclude-chunks=date,time PNG32:content/icon.png
