using App.Audio;
using App.SequencingBites.Scripts.Core;
using App.TutorialSequencer.Scripts;
using App.TutorialSequencer.Scripts.Components;
using App.TutorialSequencer.Scripts.Components.TutorialSequenceComponents;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine.Tutorial;

/// <summary>Turns the steps that the content describes into a tutorial for the tiles that lie there.</summary>
public sealed class DataModelTutorialAdapter(ChipsManager chipsManager, SequencingBitesDataModel model, Func<string, AudioClip?> findVoice)
{
    private const string TapTile = "tile_tap";
    private const string TileDrag = "tile_drag";
    private const string TargetSlot = "target_slot";
    private const string FillMachineWithTiles = "fill_machine_with_tiles";
    private const string HighlightPrefix = "highlight_";

    public TutorialSequence Generate(IAudioPlayer audioPlayer) => new(model.TutorialRound.Steps.SelectMany(Generate), audioPlayer);

    private static T? Find<T>(IReadOnlyList<T> things, int index) where T : class
    {
        if (index >= 0 && index < things.Count)
        {
            return things[index];
        }

        Log.Error($"Index of {index} is out of range of list of length {things.Count}!");
        return null;
    }

    private List<TutorialSequenceComponent> Generate(LpSequencingBites.TutorialStep step)
    {
        var components = new List<TutorialSequenceComponent>();
        foreach (var happening in step.Events)
        {
            var index = happening.Indexes.Count > 0 ? happening.Indexes[0] : -1;
            switch (happening.ActionKey)
            {
                case TapTile when Find(chipsManager.ChipViewControllers, index) is { } chip:
                    components.Add(Guide(new TapAction { TapObject = chip.Node }, chip.Node));
                    break;
                case TileDrag when Find(chipsManager.ChipViewControllers, index) is { } chip:
                    components.Add(Guide(new DragAction { ObjectToDrag = chip.Node, StartLocation = chip.Node.Position }, chip.Node));
                    components[^1].SubComponents.Add(new CorrectDraggedTileComponent(chip));
                    break;
                case FillMachineWithTiles:
                    components.Add(new FillMachineTutorialComponent(happening.Indexes.Select(i => Find(chipsManager.ChipViewControllers, i)).OfType<ChipViewController>()));
                    break;
                case TargetSlot when components.Count > 0:
                    Aim(components[^1], happening.Indexes);
                    break;
                case var key when key.StartsWith(HighlightPrefix, StringComparison.Ordinal) && Scene.Find(key[HighlightPrefix.Length..]) is { } thing:
                    var lever = thing.Get<LeverController>();
                    components.Add(Guide(new TapAction { TapObject = thing, Grip = lever?.Knob ?? default, IsDone = () => lever is { IsDown: true } }, thing));
                    break;
                default:
                    break;
            }
        }

        if (components.Count == 0)
        {
            components.Add(new AudioOnlyComponent());
        }

        // What the machine does by itself asks nothing of the child.
        foreach (var component in components.Where(static component => component is not FillMachineTutorialComponent))
        {
            component.AudioClip = findVoice(step.Audio);
        }

        return components;
    }

    private void Aim(TutorialSequenceComponent component, IReadOnlyList<int> slots)
    {
        if (component is FillMachineTutorialComponent fill)
        {
            for (var i = 0; i < slots.Count; i++)
            {
                if (Find(chipsManager.ChipSlotControllers, slots[i]) is { } filled)
                {
                    fill.UpdateSlotAtIndex(i, filled);
                }
            }
        }
        else if (component is GuideSequenceComponent { GuideAction: DragAction drag } && Find(chipsManager.ChipSlotControllers, slots.Count > 0 ? slots[0] : -1) is { } slot)
        {
            drag.EndLocation = slot.AttachPoint;
            drag.IsValidDropSpot = () => slot.Chip?.Node == drag.ObjectToDrag;
            component.SubComponents.OfType<DimSequenceComponent>().First().HighlightedObjects.Add(slot.Node);
            foreach (var correct in component.SubComponents.OfType<CorrectDraggedTileComponent>())
            {
                correct.Slot = slot;
            }
        }
    }

    /// <summary>The hand comes from the lower edge. The tiles can be moved only while it waits.</summary>
    private GuideSequenceComponent Guide(GuideAction action, Node thing)
    {
        var view = Camera.Main.View;
        action.GuideEnter = new(thing.Position.X, view.Bottom, 0);
        var guide = new GuideSequenceComponent(action);
        guide.SubComponents.Add(new DimSequenceComponent([thing]));
        guide.OnWaitForInput += () => model.UpdateGameState(SequencingBitesGameState.AwaitingPlayerAction);
        guide.OnInput += isRight =>
        {
            if (isRight)
            {
                model.UpdateGameState(SequencingBitesGameState.GivingFeedback);
            }
            else
            {
                thing.Get<ChipViewController>()?.ResetChip();
            }
        };
        return guide;
    }
}
