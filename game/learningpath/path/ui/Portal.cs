/*
 * Opens a portal at a given place and tells OnTap where the character should jump when it is
 * tapped. OnCreate hides it, ActivatePortal plays the opening and then the idle loop, and
 * HidePortal makes it ready to be activated anew. Visibility of the skeleton doubles as the mark
 * that it is active.
 */
using System.Numerics;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.UI;

/// <summary>The way out of a world. It opens when everything is done.</summary>
public sealed class Portal : Component, IPointerClick
{
    private const string OpenAnimation = "open-vortex";
    private const string IdleAnimation = "idle-vortex";
    private const string OpenSound = "sound_portal_open";
    private const float Depth = -5;

    private LearningPathInputModel? _inputModel;

    public required Skeleton Anim { get; init; }

    public required Collider Collider { get; init; }

    public required Node JumpTarget { get; init; }

    /// <summary>Gets the place into which the character jumps.</summary>
    public Action<Vector3>? OnTap { get; set; }

    public Vector3 JumpTargetPos => JumpTarget.Position;

    public void ActivatePortal(Vector3 pos)
    {
        // Calls on a portal that is already shown change nothing, not even its place, so the
        // opening isn't played twice.
        if (Anim.Visible)
        {
            return;
        }

        Node.Position = new(pos.X, pos.Y, Depth);
        Anim.Visible = true;
        UiSounds.Play(OpenSound);
        Anim.Set(0, OpenAnimation, loop: false).Completed += () =>
        {
            // Taps count only from here, when the vortex has finished opening.
            Collider.Enabled = true;
            Anim.Set(0, IdleAnimation, loop: true);
        };
    }

    public void HidePortal() => Anim.Visible = Collider.Enabled = false;

    public void OnPointerClick(PointerEvent e)
    {
        _inputModel ??= GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathInputModel>();
        // Input must be allowed, the focus must not be on a prize, and the pointer must not be
        // over the interface.
        if (_inputModel is { AllowedInput: true, FocusOnPrize: false } && !GuiUtilities.IsPointerOverUgui())
        {
            Node.Punch(new(0.06f), 0.3f);
            OnTap?.Invoke(JumpTargetPos);
        }
    }

    protected override void OnCreate()
    {
        UiSounds.Prepare(OpenSound);
        HidePortal();
    }
}
