namespace App.UI.Buttons;

/// <summary>
/// Runs one flow at a time. Small children tap twice: what is asked for while a flow still runs is ignored.
/// </summary>
public sealed class FlowGuard
{
    public bool IsBusy { get; private set; }

    /// <summary>Does nothing, and is done at once, while another flow runs.</summary>
    public async Task Run(Func<Task> flow)
    {
        if (IsBusy)
        {
            return;
        }

        IsBusy = true;
        try
        {
            await flow();
        }
        finally
        {
            IsBusy = false;
        }
    }
}
