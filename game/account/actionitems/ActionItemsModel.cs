/*
 * Turns action items into navigation arguments once, in their order, so ActionItemsHandler waits
 * on the same objects that it pushed.
 */
namespace App.AccountActionItems.Scripts;

public sealed class ActionItemsModel(IEnumerable<AcAccount.ActionItem> actionItems)
{
    public IReadOnlyList<ActionItemsNavArgs> NavArgsList { get; } =
        [.. actionItems.Select(static item => new ActionItemsNavArgs { Key = item.Key, Route = item.Route })];
}
