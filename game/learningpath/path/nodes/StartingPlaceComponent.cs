namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>Where the character stands when the path opens.</summary>
public sealed class StartingPlaceComponent : NodeComponent;
