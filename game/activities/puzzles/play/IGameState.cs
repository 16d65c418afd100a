namespace App.Puzzles.Scripts.Interfaces;

/// <summary>What can be done with the pieces. Mind the names: they are said from the game's side.</summary>
public interface IGameState
{
    /// <summary>The game leaves this state.</summary>
    void ChangeTo();

    /// <summary>The game enters this state.</summary>
    void ChangeFrom();

    void Update(float deltaTime);
}
