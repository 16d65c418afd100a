using System.Numerics;
using App.LearningPath.Scripts.UI;
using Zerin.State;

namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>The way to the next unit. It takes both: a tap on the portal, and the character standing there.</summary>
public sealed class PortalComponent : NodeComponent
{
    private const string Invitation = "voice_step_into_portal";

    private LearningPathAssets _assets = null!; // SetData gives these three before the first use.
    private Portal _portal = null!;
    private LearningPathModel _model = null!;
    private PortalData _portalData;
    private bool _isCurrentNode;
    private bool _portalTapped;
    private bool _isOpen;

    /// <summary>Gets the place into which the character jumps. May come again until the unit is left.</summary>
    public Action<Vector3>? OnPortalReady { get; set; }

    public Action<Vector3>? OnPortalTap { get; set; }

    public bool CanShowPortal => _model.IsPortalShown(_portalData);

    public void SetData(PsLesson.PortalNode node, string lessonId, LearningPathModel model)
    {
        _model = model;
        _assets = GlobalContext.GetContext(LearningPathAssets.ContextName).Need<LearningPathAssets>();
        _portal = _assets.Portal;
        _portal.Node.SetParent(Body);
        _portal.OnTap += HandleTap;
        _portalData = new PortalData { Node = node, LessonId = lessonId };
        Body.Name = $"Portal: {node.Id}";
    }

    public void CheckPortalStatus()
    {
        if (CanShowPortal && !_isOpen)
        {
            _isOpen = true;
            _portal.ActivatePortal(Node.Position);
            _assets.Invitation.Say(Invitation);
        }
    }

    /// <summary>To be tapped once more.</summary>
    public void ForgetTap() => _portalTapped = false;

    public override void OnArrive()
    {
        _isCurrentNode = true;
        CheckIfReady();
    }

    public override void OnExit() => _isCurrentNode = false;

    protected override void OnDestroy()
    {
        if (_portal is not null)
        {
            _portal.OnTap -= HandleTap;
        }
    }

    private void HandleTap(Vector3 jumpTarget)
    {
        _portalTapped = true;
        OnPortalTap?.Invoke(jumpTarget);
        CheckIfReady();
    }

    private void CheckIfReady()
    {
        if (_isCurrentNode && _portalTapped)
        {
            OnPortalReady?.Invoke(_portal.JumpTargetPos);
        }
    }
}
