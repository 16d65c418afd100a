/*
 * Speaks a recorded message when the sign is pressed while the input model allows it. OnStart
 * fetches that model; presses before then are ignored. Announce can also be called directly, and
 * then it doesn't ask whether input is allowed.
 */
using App.UI.Audio;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.UI;

/// <summary>A sign at the end of the last world, which says that there will be more.</summary>
public sealed class ComingSoonSignController : Component, IPointerDown
{
    private LearningPathInputModel? _inputModel;
    private bool _isSpeaking;

    public required string AudioAssetName { get; init; }

    public void OnPointerDown(PointerEvent e)
    {
        if (_inputModel is { AllowedInput: true })
        {
            Announce();
        }
    }

    public void Announce()
    {
        // While the message is being said, further calls do nothing, so neither voice nor punch
        // piles up.
        if (!_isSpeaking && Assets.Exists(AudioAssetName))
        {
            Node.Punch(new(0.08f), 0.4f);
            Loop.Forget(Speak(Token));
        }
    }

    protected override void OnStart() =>
        _inputModel = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathInputModel>();

    private async Task Speak(CancellationToken ct)
    {
        _isSpeaking = true;
        await Narrator.Say(AudioAssetName, ct);
        _isSpeaking = false;
    }
}
