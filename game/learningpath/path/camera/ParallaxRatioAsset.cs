/*
 * Holds the paces that CameraController looks up by layer name.
 */
namespace App.LearningPath.Scripts;

public sealed record ParallaxRatioAsset(IReadOnlyList<ParallaxLayer> Layers);
