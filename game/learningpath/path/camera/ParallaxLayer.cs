namespace App.LearningPath.Scripts;

/// <summary>A layer of the scenery and its share of the view's movement.</summary>
/// <param name="Layer">Name of the nodes' layer.</param>
/// <param name="LayerRatio">1 moves with the path, 0 stands still.</param>
public sealed record ParallaxLayer(string Layer, float LayerRatio);
