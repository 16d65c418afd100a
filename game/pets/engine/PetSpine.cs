using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine;

/// <summary>
/// A pet in the park: it breathes, has ideas of its own, answers a finger and shows how it feels. Its mood lies on one track
/// of its skeleton and what it does on another, over the first.
/// </summary>
public sealed class PetSpine : Component
{
    private const float DefaultTimeBetweenIdleAnimations = 6;
    private const int MoodTrack = 0;
    private const int ActTrack = 1;
    private const int WagTrack = 2;

    private readonly string[] _idleAnimations =
        [PetAnimationStates.Idle2, PetAnimationStates.Idle3, PetAnimationStates.Idle4, PetAnimationStates.Idle5];

    private string _petMood = "";
    private float _timeBetweenIdleAnimations = DefaultTimeBetweenIdleAnimations;
    private float _timer = DefaultTimeBetweenIdleAnimations;
    private int _lastIdle = -1;
    private bool _interactable;
    private bool _pauseIdle;
    private Skeleton _spineAnimation = null!; // Stands on the same node, as its maker puts it there.
    private Camera _mainCamera = null!; // Every scene has one.

    public string Mood => _petMood;

    public void Initialize() => _timer = _timeBetweenIdleAnimations = DefaultTimeBetweenIdleAnimations;

    public void SetPetInteractable(bool interactable) => _interactable = interactable;

    public void PauseIdleAnimations() => _pauseIdle = true;

    public void UnpauseIdleAnimations()
    {
        _pauseIdle = false;
        _spineAnimation.Add(ActTrack, PetAnimationStates.Idle1, loop: true);
    }

    public void SwitchMaterialTexture(Texture newTexture) => _spineAnimation.Material.SetTexture("_MainTex", newTexture);

    public string ConvertMoodIntToState(int moodValue) => moodValue switch
    {
        0 => PetAnimationStates.Happy,
        2 => PetAnimationStates.Meh,
        3 => PetAnimationStates.Sad,
        _ => PetAnimationStates.Neutral,
    };

    public void SetMood(string mood)
    {
        _spineAnimation.Set(MoodTrack, mood, loop: false);
        KeepMood(mood);
    }

    public void SetCurrentMood() => _spineAnimation.Set(MoodTrack, _petMood, loop: false);

    /// <summary>Goes over to another mood step by step. What is no mood changes nothing.</summary>
    public void ChangePetMood(string toMood)
    {
        string[] way = (_petMood, toMood) switch
        {
            ("happy", "neut") => [PetAnimationStates.HappyToNeutral],
            ("happy", "meh") => [PetAnimationStates.HappyToNeutral, PetAnimationStates.NeutralToMeh],
            ("happy", "sad") => [PetAnimationStates.HappyToNeutral, PetAnimationStates.NeutralToSad],
            ("neut", "happy") => [PetAnimationStates.NeutralToHappy],
            ("neut", "meh") => [PetAnimationStates.NeutralToMeh],
            ("neut", "sad") => [PetAnimationStates.NeutralToSad],
            ("meh", "happy") => [PetAnimationStates.MehToNeutral, PetAnimationStates.NeutralToHappy],
            ("meh", "neut") => [PetAnimationStates.MehToNeutral],
            ("meh", "sad") => [PetAnimationStates.MehToSad],
            ("sad", "happy") => [PetAnimationStates.SadToNeutral, PetAnimationStates.NeutralToHappy],
            ("sad", "neut") => [PetAnimationStates.SadToNeutral],
            ("sad", "meh") => [PetAnimationStates.SadToMeh],
            _ => [],
        };
        if (way.Length == 0)
        {
            return;
        }

        _spineAnimation.Set(MoodTrack, way[0], loop: false);
        foreach (var next in way.Skip(1).Append(toMood))
        {
            _spineAnimation.Add(MoodTrack, next, loop: false);
        }

        KeepMood(toMood);
    }

    /// <summary>How long it takes, in seconds, as with all care.</summary>
    public float PlayFullEatAnimation() => Act(PetAnimationStates.FullEat);

    public float PlayFullDrinkAnimation() => Act(PetAnimationStates.FullDrink);

    public float PlayFullWashAnimation() => Act(PetAnimationStates.FullBath);

    public float PlayPlayAnimation() => Act(PetAnimationStates.Play);

    public float PlayRelaxToPlayAnimation() => Act(PetAnimationStates.RelaxToPlay);

    /// <summary>Has another idea than the last time.</summary>
    public void PetIdle()
    {
        int idle;
        do
        {
            idle = Dice.Int(0, _idleAnimations.Length);
        }
        while (idle == _lastIdle);
        _lastIdle = idle;
        _timer = _timeBetweenIdleAnimations * Dice.Float(0.9f, 1.5f);
        _timer += Act(_idleAnimations[idle]) + _spineAnimation.Duration(PetAnimationStates.Idle1);
        _spineAnimation.Add(ActTrack, PetAnimationStates.Idle1, loop: true);
    }

    public void PetCelebrate()
    {
        _timer = _timeBetweenIdleAnimations * Dice.Float(1.2f, 1.6f);
        Act(PetAnimationStates.Celebrate);
        _spineAnimation.Add(ActTrack, PetAnimationStates.Idle1, loop: true);
    }

    protected override void OnStart()
    {
        _spineAnimation = Node.Need<Skeleton>();
        _mainCamera = Camera.Main;
        _spineAnimation.EntryStarted += ResetPose;
        _spineAnimation.EventReached += Sound;
        SetMood(PetAnimationStates.Neutral);
        _spineAnimation.Set(ActTrack, PetAnimationStates.Idle1, loop: true);
        _timer = _timeBetweenIdleAnimations;
    }

    protected override void OnUpdate()
    {
        if (!_pauseIdle && (_timer -= Time.DeltaTime) <= 0)
        {
            PetIdle();
        }

        if (Pointer.WentDown && _interactable && !GuiUtilities.IsPointerOverUgui() && IsTouched())
        {
            Answer();
        }
    }

    protected override void OnDestroy()
    {
        _spineAnimation.EntryStarted -= ResetPose;
        _spineAnimation.EventReached -= Sound;
    }

    private static void Sound(SkeletonEntry entry, string sound) => UiSounds.Play(sound);

    private bool IsTouched()
    {
        var point = _mainCamera.ScreenToWorld(Pointer.Position);
        return Node.GetAll<Collider>().Any(collider => collider.Contains(new(point.X, point.Y)));
    }

    private void Answer()
    {
        if (_petMood == PetAnimationStates.Happy)
        {
            PetCelebrate();
        }
        else
        {
            PetIdle();
        }
    }

    private void KeepMood(string mood)
    {
        _petMood = mood;
        if (mood == PetAnimationStates.Happy)
        {
            _spineAnimation.Set(WagTrack, PetAnimationStates.Wag, loop: true);
        }
        else
        {
            _spineAnimation.Clear(WagTrack);
        }
    }

    private float Act(string animation) => _spineAnimation.Set(ActTrack, animation, loop: false).Duration;

    private void ResetPose(SkeletonEntry entry) => _spineAnimation.ToSetupPose();
}
