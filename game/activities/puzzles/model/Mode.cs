namespace App.Puzzles.Scripts.Data;

public enum Mode
{
    /// <summary>Shaped pieces belong on their outlines in one picture.</summary>
    Cutout,

    /// <summary>A picture is cut into a grid, on up to three levels.</summary>
    Jigsaw,
}
