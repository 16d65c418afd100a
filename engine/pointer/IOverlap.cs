namespace Zerin.Engine;

/// <summary>For a component beside a collider that wants to know when another one begins and ceases to touch it.</summary>
public interface IOverlap
{
    void OnOverlapEnter(Collider other);

    void OnOverlapExit(Collider other);
}
