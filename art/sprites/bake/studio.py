"""Puts models into a scene with their materials, light and camera, and photographs them."""
import math
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parents[1] / 'models')]

import bpy
from mathutils import Vector
from shapes import linear

INK = '#2B1838'
MATERIALS = ['matt', 'glow', 'shine', 'line', 'line', 'line']  # by the builder's finishes, then their outlines


def make_mesh(builder, name='model'):
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata([tuple(p) for p in builder.points], [], builder.faces)
    colours = mesh.attributes.new('Col', 'FLOAT_COLOR', 'CORNER')
    colours.data.foreach_set('color', [x for face in builder.colours for corner in face for x in corner])
    mesh.polygons.foreach_set('use_smooth', [True] * len(builder.faces))
    mesh.polygons.foreach_set('material_index', builder.finishes)
    mesh.use_auto_smooth = True
    mesh.auto_smooth_angle = math.radians(52)
    for kind in MATERIALS:
        mesh.materials.append(material(kind))
    mesh.update()
    return mesh


def place(mesh, at=(0, 0, 0), turn=0, scale=1, outline=0):
    """turn: degrees about the upright; outline: its width."""
    model = bpy.data.objects.new(mesh.name, mesh)
    bpy.context.scene.collection.objects.link(model)
    model.location, model.scale = at, (scale,) * 3
    model.rotation_euler = (0, 0, math.radians(turn))
    model.modifiers.new('normals', 'WEIGHTED_NORMAL').keep_sharp = True
    if outline:
        hull = model.modifiers.new('line', 'SOLIDIFY')
        hull.thickness = outline / scale
        hull.offset, hull.thickness_clamp, hull.material_offset = 1, 0, 3
        hull.use_flip_normals, hull.use_rim, hull.use_even_offset = True, False, True
    return model


class Nodes:
    """Builds a tree of shader nodes."""

    def __init__(self, tree):
        self.tree = tree
        tree.nodes.clear()

    def add(self, kind, *inputs, **fields):
        """inputs: values, or the nodes whose first output goes in; None leaves one as it is."""
        node = self.tree.nodes.new('ShaderNode' + kind)
        for name, value in fields.items():
            setattr(node, name, value)
        for socket, value in zip(node.inputs, inputs):
            if isinstance(value, bpy.types.NodeSocket):
                self.tree.links.new(value, socket)
            elif isinstance(value, bpy.types.Node):
                self.tree.links.new(value.outputs[0], socket)
            elif value is not None:
                socket.default_value = value
        return node


def material(kind):
    if kind in bpy.data.materials:
        return bpy.data.materials[kind]
    result = bpy.data.materials.new(kind)
    result.use_nodes = True
    nodes = Nodes(result.node_tree)
    nodes.add('OutputMaterial', {'line': line_shader, 'glow': glow_shader}.get(kind, lit_shader)(nodes, kind))
    return result


def line_shader(nodes, _):
    """Ink on the outside of the hull, for the camera alone: it throws no shadow."""
    is_camera = nodes.add('LightPath').outputs['Is Camera Ray']
    hidden = nodes.add(
        'Math',
        nodes.add('Math', 1.0, is_camera, operation='SUBTRACT'),
        nodes.add('NewGeometry').outputs['Backfacing'],
        operation='MAXIMUM',
    )
    return nodes.add('MixShader', hidden, nodes.add('Emission', linear(INK)), nodes.add('BsdfTransparent'))


def glow_shader(nodes, _):
    return nodes.add('Emission', nodes.add('Attribute', attribute_name='Col'), 1.25)


def lit_shader(nodes, kind):
    """With a cool light around the edge."""
    colour = nodes.add('Attribute', attribute_name='Col')
    if kind == 'shine':
        body = nodes.add('BsdfPrincipled', colour)
        body.inputs['Roughness'].default_value, body.inputs['Specular'].default_value = 0.32, 0.55
    else:
        body = nodes.add('BsdfDiffuse', colour)
    facing = nodes.add('LayerWeight', 0.5).outputs['Facing']
    edge = nodes.add('Math', nodes.add('Math', facing, 3.5, operation='POWER'), 0.3, operation='MULTIPLY')
    return nodes.add('AddShader', body, nodes.add('Emission', (0.55, 0.8, 1.0, 1), edge))


def set_up(
    width,
    height,
    samples,
    key='#FFF0D6',
    key_turn=(38, 0, -38),
    softness=3.0,
    sky='#BFE0FF',
    horizon='#D9DEF5',
    ground='#8C7FB0',
    ambience=0.86,
):
    """An empty scene with one sun and a sky of three colours."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    scene.render.engine = 'CYCLES'
    cycles = scene.cycles
    cycles.device, cycles.samples, cycles.use_denoising = 'CPU', samples, False
    cycles.use_adaptive_sampling, cycles.adaptive_threshold = True, 0.008
    cycles.max_bounces, cycles.diffuse_bounces, cycles.glossy_bounces, cycles.transparent_max_bounces = 8, 2, 1, 24
    cycles.caustics_reflective = cycles.caustics_refractive = False
    cycles.pixel_filter_type = 'BLACKMAN_HARRIS'
    scene.render.resolution_x, scene.render.resolution_y = width, height
    scene.render.film_transparent = True
    scene.render.image_settings.color_mode = 'RGBA'
    scene.view_settings.view_transform = 'Standard'
    add_sky(scene, sky, horizon, ground, ambience)
    sun = bpy.data.lights.new('key', 'SUN')
    sun.energy, sun.color, sun.angle = 2.75, linear(key)[:3], math.radians(softness)
    light = bpy.data.objects.new('key', sun)
    light.rotation_euler = [math.radians(a) for a in key_turn]
    scene.collection.objects.link(light)


def shine(at, colour, watts):
    """A lamp without shadows."""
    lamp = bpy.data.lights.new('lamp', 'POINT')
    lamp.energy, lamp.color, lamp.shadow_soft_size = watts, linear(colour)[:3], 0.4
    lamp.cycles.cast_shadow = False
    light = bpy.data.objects.new('lamp', lamp)
    light.location = at
    bpy.context.scene.collection.objects.link(light)


def add_sky(scene, sky, horizon, ground, ambience):
    scene.world = bpy.data.worlds.new('sky')
    scene.world.use_nodes = True
    nodes = Nodes(scene.world.node_tree)
    way = nodes.add('SeparateXYZ', nodes.add('TexCoord').outputs['Generated'])
    ramp = nodes.add('ValToRGB', nodes.add('MapRange', way.outputs['Z'], -1.0))
    colours = ramp.color_ramp.elements
    colours[0].color, colours[1].color = linear(ground), linear(sky)
    colours.new(0.5).color = linear(horizon)
    nodes.add('OutputWorld', nodes.add('Background', ramp, ambience))


def look(at, pitch, distance, lens=40, yaw=0, width=None):
    """lens: degrees from top to bottom; width: of a picture without perspective."""
    camera = bpy.data.cameras.new('camera')
    camera.sensor_fit, camera.clip_end = 'VERTICAL', 200
    if width:
        camera.type, camera.ortho_scale = 'ORTHO', width
    else:
        camera.angle = math.radians(lens)
    eye = bpy.data.objects.new('camera', camera)
    p, y = math.radians(pitch), math.radians(yaw)
    way = Vector((math.sin(y) * math.cos(p), -math.cos(y) * math.cos(p), math.sin(p)))
    eye.location = Vector(at) + way * distance
    eye.rotation_euler = (math.radians(90) - p, 0, y)
    bpy.context.scene.collection.objects.link(eye)
    bpy.context.scene.camera = eye


def photograph(path):
    bpy.context.scene.render.filepath = str(path)
    bpy.ops.render.render(write_still=True)
