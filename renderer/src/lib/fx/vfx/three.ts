// What scenes use of the scene library, by name: the rest stays out of the build.
export {
  AdditiveBlending,
  CircleGeometry,
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  PlaneGeometry,
} from 'three'
