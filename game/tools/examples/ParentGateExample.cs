using App.UI.Kit;
using App.UI.ParentGate;
using Zerin.Engine;

namespace App.ParentGate.Example;

/// <summary>Asks the question for a grown-up in both of its ways, and shows the answer.</summary>
public sealed class ParentGateExample : Component
{
    public required IParentGate Gate { get; init; }

    public required Text ResultDisplay { get; init; }

    public required PillButton DisplayCallback { get; init; }

    public required PillButton DisplayAwaitable { get; init; }

    public static IEnumerable<Node> Build()
    {
        var gate = ParentGateTemplate.Build();
        var result = new Text("Result", TypeSize.Title);
        var callback = new PillButton("With a callback") { Words = "Callback" };
        var awaitable = new PillButton("Awaited") { Words = "Await" };
        yield return gate;
        var example = new ParentGateExample { Gate = gate.Need<IParentGate>(), ResultDisplay = result, DisplayCallback = callback, DisplayAwaitable = awaitable };
        yield return new UiNode("Example", new Canvas(), new Plate { Radius = 0, Fill = Palette.TintSky }, new Column { Spacing = 36 }, example)
        {
            Children = { result, callback, awaitable },
        };
    }

    protected override void OnEnable()
    {
        DisplayCallback.Clicked += DoCallback;
        DisplayAwaitable.Clicked += DoAwaitable;
    }

    protected override void OnDisable()
    {
        DisplayCallback.Clicked -= DoCallback;
        DisplayAwaitable.Clicked -= DoAwaitable;
    }

    private void DoCallback() => Gate.Present(OnSubmit);

    private void DoAwaitable() => Loop.Forget(Ask());

    private async Task Ask() => OnSubmit(await Gate.Present());

    private void OnSubmit(bool answer) => ResultDisplay.Words = $"{answer}";
}
