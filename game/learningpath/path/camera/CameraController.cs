using System.Numerics;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts;

/// <summary>
/// The view along the path: it follows the character, or the child's finger, never leaves the strip, and lets the layers
/// of the scenery pass at their own pace. Lengths are world units.
/// </summary>
public sealed class CameraController : Component
{
    private const int InCharge = 10;
    private const float LeastDrag = 0.1f;

    // In pixels. A finger that only taps trembles too, and must not stop the view from following the character.
    private const float DragStart = 20;
    private const float LeastGlide = 0.02f;
    private const float LeastMoveSquared = 1e-10f;

    private readonly Dictionary<string, float> _layerToRatioDictionary = [];
    private AssetHandle<ParallaxRatioAsset> _ratioAssetHandle;
    private LearningPathInputModel? _inputModel;
    private Vector2 _lastTouchPosition;
    private Vector3 _lastMainCameraPosition;
    private float _lastSpeed;
    private bool _isOnPath;
    private bool _isDragging;
    private bool _loaded;

    public event Action? OnMainCameraMoved;

    public required Camera MainCamera { get; init; }

    /// <summary>Each sees one layer of the scenery.</summary>
    public required IReadOnlyList<Camera> ParallaxCameras { get; init; }

    public required VirtualCamera FreeCamera { get; init; }
    public required VirtualCamera MovingLeftCamera { get; init; }
    public required VirtualCamera MovingRightCamera { get; init; }
    public required VirtualCamera CenteredCamera { get; init; }

    /// <summary>Moved by the finger; the free camera follows it.</summary>
    public required Node FreeCamFollowTarget { get; init; }

    public required AssetReference RatioReference { get; init; }

    /// <summary>The strip that the view must stay in.</summary>
    public required Rect CameraConfines { get; init; }

    /// <summary>At 0.6 the path sticks to the finger.</summary>
    public float DragSpeed { get; init; } = 2;

    /// <summary>By how much a glide slows each second.</summary>
    public float SpeedDecay { get; init; } = 0.5f;

    /// <summary>The fastest glide, in units a step.</summary>
    public float MaxInertia { get; init; } = 0.3f;

    /// <summary>A camera of the character is in charge.</summary>
    public bool FollowPlayer { get; set; }

    private float HalfCameraWidth => MainCamera.OrthographicSize * MainCamera.Aspect;

    private float TotalDistance => CameraConfines.Width - (2 * HalfCameraWidth);

    private float PercentageOfMainCameraDistanceOnTrack =>
        TotalDistance <= 0 ? 0 : (MainCamera.Node.Position.X - CameraConfines.Left - HalfCameraWidth) / TotalDistance;

    public void SwitchToMovingLeftCamera() => FollowWith(MovingLeftCamera);

    public void SwitchToMovingRightCamera() => FollowWith(MovingRightCamera);

    public void SwitchToCenteredCamera() => FollowWith(CenteredCamera);

    public void SwitchToFreeCamera()
    {
        FreeCamera.Follow = FreeCamFollowTarget;
        PutInCharge(FreeCamera);
        FollowPlayer = false;
    }

    /// <summary>Goes to that place and stays there, until the character comes.</summary>
    public void ShowPlace(float x)
    {
        FreeCamFollowTarget.Position = FreeCamFollowTarget.Position with { X = ViewOf(x).Centre.X };
        SwitchToFreeCamera();
    }

    /// <summary>What is seen with that place in the middle, or as near to it as the strip allows.</summary>
    public Rect ViewOf(float x)
    {
        var (view, room) = (MainCamera.View, MathF.Max(0, TotalDistance / 2));
        return Rect.Around(view.Centre with { X = Math.Clamp(x, CameraConfines.Centre.X - room, CameraConfines.Centre.X + room) }, view.Size);
    }

    /// <summary>Puts the target of the free camera to where the view is now.</summary>
    public void ResetFollowTargetPosition() =>
        FreeCamFollowTarget.Position = MainCamera.ScreenToWorld(new((int)Screen.Width / 2, (int)Screen.Height / 2));

    public bool IsCameraWithinRightBounds(float speed)
    {
        var edge = FreeCamFollowTarget.Position.X + HalfCameraWidth;
        return edge <= CameraConfines.Right && edge + speed <= CameraConfines.Right;
    }

    public bool IsCameraWithinLeftBounds(float speed)
    {
        var edge = FreeCamFollowTarget.Position.X - HalfCameraWidth;
        return CameraConfines.Left <= edge && CameraConfines.Left <= edge + speed;
    }

    public void MoveFreeCamera(float speed) => FreeCamFollowTarget.Position += new Vector3(speed, 0, 0);

    public void AlignAllCamerasToLeftEdge() => LookAt(CameraConfines.Left + HalfCameraWidth);

    public void AlignAllCamerasToRightEdge() => LookAt(CameraConfines.Right - HalfCameraWidth);

    public void AlignParallaxCamerasToMainCamera()
    {
        if (!_loaded)
        {
            return;
        }

        var way = PercentageOfMainCameraDistanceOnTrack * TotalDistance;
        foreach (var camera in ParallaxCameras)
        {
            // A layer that nobody gave a pace moves with the path.
            var ratio = _layerToRatioDictionary.GetValueOrDefault(camera.Layers.FirstOrDefault() ?? "", 1);
            camera.Node.Position = camera.Node.Position with { X = CameraConfines.Left + HalfCameraWidth + (ratio * way) };
        }
    }

    protected override void OnStart()
    {
        _inputModel = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathInputModel>();
        Loop.Forget(Load(Token));
    }

    protected override void OnUpdate()
    {
        if (Pointer.WentDown)
        {
            _lastTouchPosition = Pointer.Position;
            _lastSpeed = 0;
            _isOnPath = !Pointer.IsOverUi;
        }

        if (Pointer.WentUp && !_isDragging && MathF.Abs(Pointer.Position.X - _lastTouchPosition.X) < DragStart)
        {
            AnswerTap();
        }

        // When the character arrives meanwhile, the view goes to it, and the finger has to take it anew.
        _isDragging &= Pointer.IsHeld && !FollowPlayer;
        HandleFreeCamera();
    }

    /// <summary>By now the view has taken its place in this step.</summary>
    protected override void OnLateUpdate()
    {
        var place = MainCamera.Node.Position;
        if (Vector3.DistanceSquared(place, _lastMainCameraPosition) >= LeastMoveSquared)
        {
            _lastMainCameraPosition = place;
            OnMainCameraMoved?.Invoke();
        }
    }

    protected override void OnDestroy() => _ratioAssetHandle.Release();

    private async Task Load(CancellationToken ct)
    {
        _ratioAssetHandle = Assets.Load<ParallaxRatioAsset>(RatioReference);
        var ratios = await _ratioAssetHandle.Wait().WaitAsync(ct);
        foreach (var layer in ratios?.Layers ?? [])
        {
            _layerToRatioDictionary[layer.Layer] = layer.LayerRatio;
        }

        OnMainCameraMoved += AlignParallaxCamerasToMainCamera;
        _loaded = true;
        ResetFollowTargetPosition();
        AlignParallaxCamerasToMainCamera();
    }

    /// <summary>Whoever has dragged the path away and taps where nothing is, looks for the companion.</summary>
    private void AnswerTap()
    {
        if (!FollowPlayer && _isOnPath && _inputModel is { AllowedInput: true } && Pointer.ColliderAt(Pointer.Position) is null)
        {
            SwitchToCenteredCamera();
        }
    }

    private void HandleFreeCamera()
    {
        if (Pointer.IsHeld && _loaded && _isOnPath && _inputModel is { AllowedInput: true })
        {
            Drag();
        }
        else if (FollowPlayer)
        {
            FreeCamera.Node.Position = MainCamera.Node.Position;
            ResetFollowTargetPosition();
        }
        else if (!Pointer.IsHeld)
        {
            Glide();
        }
    }

    private void Drag()
    {
        var delta = Pointer.Position.X - _lastTouchPosition.X;
        if (MathF.Abs(delta) < (_isDragging ? LeastDrag : DragStart))
        {
            return;
        }

        if (!_isDragging)
        {
            _isDragging = true;
            Pointer.Keep();
            _lastTouchPosition = Pointer.Position;
            ResetFollowTargetPosition();
            SwitchToFreeCamera();
            return;
        }

        var step = -delta * DragSpeed * Time.DeltaTime;
        if (step <= 0 ? IsCameraWithinLeftBounds(step) : IsCameraWithinRightBounds(step))
        {
            MoveFreeCamera(step);
        }
        else if (step <= 0)
        {
            AlignAllCamerasToLeftEdge();
        }
        else
        {
            AlignAllCamerasToRightEdge();
        }

        _lastSpeed = Math.Clamp(step, -MaxInertia, MaxInertia);
        _lastTouchPosition = Pointer.Position;
    }

    private void Glide()
    {
        if (MathF.Abs(_lastSpeed) <= LeastGlide ||
            !(_lastSpeed > 0 ? IsCameraWithinRightBounds(_lastSpeed) : IsCameraWithinLeftBounds(_lastSpeed)))
        {
            return;
        }

        _lastSpeed = Moves.Towards(_lastSpeed, 0, SpeedDecay * Time.DeltaTime);
        MoveFreeCamera(_lastSpeed);
    }

    private void FollowWith(VirtualCamera camera)
    {
        FreeCamera.Follow = null;
        PutInCharge(camera);
        FollowPlayer = true;
    }

    private void PutInCharge(VirtualCamera chosen)
    {
        foreach (var camera in new[] { FreeCamera, MovingLeftCamera, MovingRightCamera, CenteredCamera })
        {
            var priority = camera == chosen ? InCharge : 0;
            if (camera.Priority != priority)
            {
                camera.Priority = priority;
            }
        }
    }

    private void LookAt(float x)
    {
        MainCamera.Node.Position = MainCamera.Node.Position with { X = x };
        FreeCamFollowTarget.Position = FreeCamFollowTarget.Position with { X = x };
    }
}
