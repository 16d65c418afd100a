using App.Account;
using App.Activities.Objects;
using App.Loading;
using App.UI.Buttons;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.MockActivity;

/// <summary>Stands in the place of any activity: it is won with a tap, or left.</summary>
internal sealed class MockActivityController : Component
{
    private const float Score = 0.66f;
    private const int Stars = 3;

    private readonly MockActivityBootstrapper _bootstrapper = new();
    private readonly FlowGuard _exit = new();
    private Task<PsActivitySession.StartResponse>? _startResponse;

    public required Text Details { get; init; }

    public required PillButton CompleteButton { get; init; }

    public required PillButton IncompleteButton { get; init; }

    protected override void OnStart()
    {
        CompleteButton.Clicked += CompleteActivity;
        IncompleteButton.Clicked += IncompleteActivity;
        if (GlobalContext.Need<Navigator>().TopItem.Args is ActivityNavigationObject { ActivityType.Length: > 0 } launch)
        {
            Details.Words = $"{launch.ActivityId}   {launch.ActivityType}   {launch.LessonId}";
            _startResponse = _bootstrapper.StartActivity(launch.ActivityId, launch.ActivityType, launch.LessonId);
            Loop.Forget(ShowNode(launch, Token));
        }

        Loop.Forget(GlobalContext.Need<ILoadingScreen>().HideFull());
    }

    protected override void OnDestroy()
    {
        CompleteButton.Clicked -= CompleteActivity;
        IncompleteButton.Clicked -= IncompleteActivity;
    }

    public void CompleteActivity() => Leave(async () =>
    {
        if (_startResponse is not null)
        {
            var result = await _bootstrapper.EndActivity(Score, Stars, PsActivityTicketing.TicketingLevel.Low, (await _startResponse).ActivitySessionUuid);
            if (result.TicketsInfo?.TransactionInfo is { } balance)
            {
                GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfile?.TicketsCount = balance.NewTicketTotal;
            }
        }
    });

    public void IncompleteActivity() => Leave(static () => Task.CompletedTask);

    private async Task ShowNode(ActivityNavigationObject launch, CancellationToken ct)
    {
        var node = await _bootstrapper.FindNode(launch.ActivityId, launch.LessonId).WaitAsync(ct);
        Details.Words += node is null ? "\nNot in this lesson" : $"\nNode {node.Id}   Completed: {node.IsCompleted}";
    }

    /// <summary>Whatever the service says, the tester gets out; and only once.</summary>
    private void Leave(Func<Task> finish) => Loop.Forget(_exit.Run(async () =>
    {
        await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        try
        {
            await finish().WaitAsync(Token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The session stays open; the activity is left all the same.");
        }

        GlobalContext.Need<Navigator>().Pop();
    }));
}
