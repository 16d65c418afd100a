using App.Account.Options;
using App.UI.Buttons;
using App.UI.ParentGate;
using App.UI.Scripts;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>Opens the options. They are made on the first press and stay until the scene ends.</summary>
public sealed class SettingsMenuButton : Component
{
    private readonly FlowGuard _opening = new();
    private AssetHandle<NodeTemplate> _optionsMenuBlueprint;
    private OptionsMenuController? _optionsMenuController;

    public required PopAndShrink SettingsButton { get; init; }

    /// <summary>Asks for a grown-up each time. For buttons that children reach: one who mutes the game can't bring the sound back.</summary>
    public ParentGateOpener? Gate { get; init; }

    public void OpenOptionsMenu() => Loop.Forget(_opening.Run(async () =>
    {
        if (Gate is not null && !await Gate.Ask())
        {
            return;
        }

        if (_optionsMenuController is null)
        {
            await InstantiateOptionsMenu();
        }

        _optionsMenuController?.Open();
    }));

    /// <summary>After a failure the next press tries again.</summary>
    public async Task InstantiateOptionsMenu()
    {
        _optionsMenuBlueprint = await AddressableHelpers.GetAssetByAddress<NodeTemplate>(OptionsMenuTemplate.Address);
        if (!IsAlive)
        {
            _optionsMenuBlueprint.Release();
        }
        else if (_optionsMenuBlueprint.Result is { } blueprint)
        {
            var menu = blueprint.Instantiate<OptionsMenuController>();
            await menu.Initialize().WaitAsync(Token);
            _optionsMenuController = menu;
        }
    }

    protected override void OnEnable() => SettingsButton.AddListener(OpenOptionsMenu);

    protected override void OnDisable() => SettingsButton.RemoveListener(OpenOptionsMenu);

    protected override void OnDestroy()
    {
        Gate?.Release();
        _optionsMenuBlueprint.Release();
    }
}
