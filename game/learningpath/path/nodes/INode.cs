using System.Numerics;
using App.LearningPath.Scripts.NodeTypes.Components;

namespace App.LearningPath.Scripts.Interfaces;

/// <summary>A place on the path. What it is and does comes from its components.</summary>
public interface INode
{
    /// <summary>Its number from left to right. It changes when places are added or exchanged.</summary>
    int Id { get; set; }

    Vector3 Position { get; }

    /// <summary>The character has ended its trip here.</summary>
    void OnArrive();

    /// <summary>The character has reached this place, perhaps only to pass it.</summary>
    void OnEnter();

    void OnExit();

    void OnUpdate();

    void OnTravelLeft();

    void OnTravelRight();

    T AddNodeComponent<T>() where T : NodeComponent, new();

    void RemoveNodeComponent<T>() where T : NodeComponent;

    bool ContainsNodeComponent<T>() where T : NodeComponent;

    T? GetNodeComponent<T>() where T : NodeComponent;
}
