namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>The end of the path.</summary>
public sealed class EndingPlaceComponent : NodeComponent;
