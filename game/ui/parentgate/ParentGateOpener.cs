using App.ParentGate;
using App.UI.Buttons;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.UI.ParentGate;

/// <summary>
/// Asks for a grown-up before something that is not for children. The gate is made on first use and serves its owner,
/// who releases it, until the scene ends. A gate that can't be had counts as a wrong answer.
/// </summary>
public sealed class ParentGateOpener(AssetReference reference)
{
    public const string Address = "parent_gate";

    private readonly FlowGuard _guard = new();
    private AssetHandle<NodeTemplate> _template;
    private Node? _gate;
    private bool _isReleased;

    public ParentGateOpener() : this(Address) { }

    /// <summary>False at once while the gate already asks somebody else.</summary>
    public async Task<bool> Ask()
    {
        var isRight = false;
        await _guard.Run(async () => isRight = await Present());
        return isRight;
    }

    public void Release()
    {
        _isReleased = true;
        _gate?.Destroy();
        _template.Release();
    }

    private async Task<bool> Present()
    {
        if (_gate is not { IsAlive: true })
        {
            _template.Release();
            _template = await AddressableHelpers.GetAssetByReference<NodeTemplate>(reference);
            if (_isReleased || _template.Result is not { } template)
            {
                _template.Release();
                return false;
            }

            _gate = template.Instantiate();
        }

        return await _gate.Need<IParentGate>().Present();
    }
}
