using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.Examples.StateExample;

/// <summary>A model in a context of its own, and a text that follows it. The space key presses it.</summary>
public sealed class StateExample : Component
{
    private const string ContextName = "CoolContext";

    private CoolModel? _coolModel;

    public required Text Readout { get; init; }

    public static IEnumerable<Node> Build()
    {
        var readout = new Text("Readout", TypeSize.Title);
        yield return new UiNode("Example", new Canvas(), new Plate { Radius = 0, Fill = Palette.TintMint }, new StateExample { Readout = readout }) { Children = { readout.Inset(0, 0, 0, 0) } };
    }

    public void UpdateReadout(CoolData data) => Readout.Words = data.Readout;

    protected override void OnCreate() => GlobalContext.CreateContext(ContextName).Bind(new CoolModel());

    protected override void OnStart()
    {
        _coolModel = GlobalContext.GetContext(ContextName).Need<CoolModel>();
        Readout.Words = _coolModel.Readout;
        _coolModel.AddListener(UpdateReadout);
    }

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Space))
        {
            _coolModel?.PressIt();
        }
    }

    protected override void OnDestroy() => GlobalContext.RemoveContext(ContextName);
}
