"""Writes binary glTF files."""
import json
import struct

import numpy as np

COMPONENTS = {'float32': 5126, 'uint8': 5121, 'int8': 5120, 'uint16': 5123, 'int16': 5122}
CORNERS, TRIANGLES = 34962, 34963  # what a buffer is for


def to_gltf(v):
    """From the axes of modelling (front -y, z up) to those of the file (front +z, y up)."""
    return np.stack((v[..., 0], v[..., 2], -v[..., 1]), -1)


def rounded(numbers, places=5):
    return [round(float(x), places) for x in numbers]


class Gltf:
    def __init__(self):
        self.buffer = bytearray()
        self.json = dict(
            asset=dict(version='2.0'),
            scene=0,
            scenes=[dict(nodes=[0])],
            nodes=[],
            meshes=[],
            accessors=[],
            bufferViews=[],
            buffers=[],
        )
        self.nodes = self.json['nodes']

    def node(self, parent, **fields):
        """parent: the number of a node, or None. Returns the number of the new one."""
        self.nodes.append(fields)
        if parent is not None:
            self.nodes[parent].setdefault('children', []).append(len(self.nodes) - 1)
        return len(self.nodes) - 1

    def accessor(self, numbers, kind, is_normalized=False, target=None, has_limits=False):
        numbers = np.ascontiguousarray(numbers)
        self.buffer.extend(b'\0' * (-len(self.buffer) % 4))
        view = dict(buffer=0, byteOffset=len(self.buffer), byteLength=numbers.nbytes)
        if target:
            view['target'] = target
        self.json['bufferViews'].append(view)
        self.buffer.extend(numbers.tobytes())
        accessor = dict(
            bufferView=len(self.json['bufferViews']) - 1,
            componentType=COMPONENTS[str(numbers.dtype)],
            count=len(numbers),
            type=kind,
        )
        if is_normalized:
            accessor['normalized'] = True
        if has_limits:
            accessor['min'] = np.atleast_1d(numbers.min(0)).astype(float).tolist()
            accessor['max'] = np.atleast_1d(numbers.max(0)).astype(float).tolist()
        self.json['accessors'].append(accessor)
        return len(self.json['accessors']) - 1

    def mesh(self, name, attributes, triangles):
        """Returns the mesh's number."""
        indices = self.accessor(triangles.reshape(-1), 'SCALAR', target=TRIANGLES)
        self.json['meshes'].append(dict(name=name, primitives=[dict(attributes=attributes, indices=indices, mode=4)]))
        return len(self.json['meshes']) - 1

    def look(self, surface):
        """The attributes that every mesh has."""
        return dict(
            POSITION=self.accessor(surface.positions, 'VEC3', False, CORNERS, True),
            NORMAL=self.accessor(surface.normals, 'VEC3', False, CORNERS),
            COLOR_0=self.accessor(surface.colours, 'VEC4', True, CORNERS),
            _OUTLINE=self.accessor(surface.outline, 'VEC4', True, CORNERS),
        )

    def save(self, path):
        self.buffer.extend(b'\0' * (-len(self.buffer) % 4))
        self.json['buffers'] = [dict(byteLength=len(self.buffer))]
        text = json.dumps({k: v for k, v in self.json.items() if v != []}, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        path.parent.mkdir(parents=True, exist_ok=True)
        with open(path, 'wb') as file:
            file.write(struct.pack('<III', 0x46546C67, 2, 28 + len(text) + len(self.buffer)))
            file.write(struct.pack('<II', len(text), 0x4E4F534A) + text)
            file.write(struct.pack('<II', len(self.buffer), 0x004E4942) + self.buffer)
