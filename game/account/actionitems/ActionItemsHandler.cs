using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.AccountActionItems.Scripts;

/// <summary>Shows, one after another, what the account service wants parents to do before their child plays.</summary>
public sealed class ActionItemsHandler(IEnumerable<AcAccount.ActionItem> actionItems, Navigator navigator)
{
    private readonly Dictionary<string, string> _keyToSceneName = new() { ["is_tandc_accepted"] = "T&C_Popup" };
    private readonly ActionItemsModel _model = new(actionItems);

    /// <summary>Never fails: whatever goes wrong, the child may go on.</summary>
    public async Task ExecuteAllActionItem()
    {
        try
        {
            foreach (var item in _model.NavArgsList)
            {
                if (GetSceneNameWithKey(item.Key) is { Length: > 0 } scene)
                {
                    navigator.PushNamed(scene, item);
                    await Loop.Until(() => item.IsShown, Application.RunToken);
                }
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error($"Something went wrong when executing action items, proceed the app ({e.Message})");
        }
    }

    /// <summary>Empty for keys that this version doesn't know.</summary>
    public string GetSceneNameWithKey(string key) => _keyToSceneName.GetValueOrDefault(key, "");
}
