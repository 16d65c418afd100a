namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>A place that is empty unless the unit has more to do than the path has places.</summary>
public sealed class SwappableComponent : NodeComponent;
