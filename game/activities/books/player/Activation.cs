using Zerin.ECS.V1;

namespace App.Activities.Books.Player;

/// <summary>
/// Where a page lies at the moment, or whether a turn is under way. The systems of pages and turns write it; pictures,
/// words and the model of the book follow.
/// </summary>
public static class Activation
{
    public const string Hidden = "false";

    /// <summary>Within two pages of the open ones, so that its pictures are there when it is turned to.</summary>
    public const string Near = "almost";

    /// <summary>Of a spread, a turn or a cover: it is the one.</summary>
    public const string Current = "true";
    public const string Left = "left";
    public const string Right = "right";
    public const string FrontCover = "frontCover";
    public const string FrontInsideCover = "frontInsideCover";
    public const string BackCover = "backCover";
    public const string BackInsideCover = "backInsideCover";

    /// <summary>It comes to lie on the left with the page that turns.</summary>
    public const string LeftAnimPage = "leftAnimPage";

    /// <summary>It leaves the right with the page that turns.</summary>
    public const string RightAnimPage = "rightAnimPage";

    /// <summary>Of the last single page itself, while it is open.</summary>
    public const string LastSinglePage = "backInsiderCover";

    private const string Component = "activationComponent";
    private const string Key = "isActive";

    public static bool HasState(this Entity entity) => entity.Has(Component);

    public static string State(this Entity entity) => entity.Read(Component, Key) ?? Hidden;

    public static void SetState(this Entity entity, string state) => entity.Write(Component, Key, state);

    /// <summary>Gives it a state of its own where it has none yet.</summary>
    public static void PrepareState(this Entity entity)
    {
        if (!entity.HasState())
        {
            entity.SetState(Hidden);
        }
    }

    /// <summary>It lies somewhere on the book.</summary>
    public static bool IsShowing(this Entity container) => container.State() is not (Hidden or Near);

    /// <summary>It lies on the book or soon will.</summary>
    public static bool IsReachable(this Entity container) => container.State() != Hidden;
}
