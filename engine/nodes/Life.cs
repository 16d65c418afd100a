/*
 * Takes components through creation, switching on and off, and destruction, and calls them during
 * each step. Refresh compares what a component's switches and node ask for with IsSwitchedOn; on a
 * difference it enrols the component in the rolls or dismisses it. The update calls then walk
 * rolls that hold only components whose type overrides the callback. Requests to destroy wait in
 * two lists until Bury, which leads back through Node to the static Destroy.
 */
using System.Reflection;

namespace Zerin.Engine;

/// <summary>Calls the callbacks of all components in their order.</summary>
internal sealed class Life
{
    private static readonly Dictionary<Type, HashSet<string>> Overrides = [];

    private readonly Roll _unstarted = new();
    private readonly Roll _fixedUpdates = new();
    private readonly Roll _updates = new();
    private readonly Roll _lateUpdates = new();
    /// <summary>
    /// Holds just the components that override OnFocus or OnQuit; with only one of them, the other
    /// call reaches the empty base method.
    /// </summary>
    private readonly Roll _all = new();
    private readonly List<Node> _dyingNodes = [];
    private readonly List<Component> _dyingComponents = [];

    public void FixedUpdates() => _fixedUpdates.Call(static component => component.OnFixedUpdate(), "a fixed update");

    public void Updates() => _updates.Call(static component => component.OnUpdate(), "an update");

    public void LateUpdates() => _lateUpdates.Call(static component => component.OnLateUpdate(), "a late update");

    public void Focus(bool hasFocus) => _all.Call(component => component.OnFocus(hasFocus), "a change of focus");

    public void Quit() => _all.Call(static component => component.OnQuit(), "the quit call");

    /// <summary>Starts what is new. What a start adds is started in the same step.</summary>
    public void FirstStarts() => _unstarted.Empty(static component =>
    {
        // Set before the call, so a start that fails isn't tried again at the next switching on.
        component.HasStarted = true;
        Guard.Run(static started => started.OnStart(), component, "a start");
    });

    public void DestroyLater(Node node)
    {
        if (!node.IsDying)
        {
            node.IsDying = true;
            _dyingNodes.Add(node);
            Picture.Changed(); // Its neighbours in a row or column close the gap in this very step.
        }
    }

    public void DestroyLater(Component component)
    {
        // Bury reads Node, which throws while there is none. A second request is listed too, but
        // Destroy returns early for it.
        if (component.HasNode)
        {
            _dyingComponents.Add(component);
        }
    }

    /// <summary>Carries out the destructions that were asked for in this step.</summary>
    public void Bury()
    {
        // Count is read anew each time, so a component that an OnDestroy asks to destroy here
        // still goes in this call; one asked for during the node loop below waits for the next
        // Bury.
        for (var i = 0; i < _dyingComponents.Count; i++)
        {
            _dyingComponents[i].Node.Remove(_dyingComponents[i]);
        }

        _dyingComponents.Clear();
        for (var i = 0; i < _dyingNodes.Count; i++)
        {
            _dyingNodes[i].DestroyNow();
        }

        _dyingNodes.Clear();
    }

    /// <summary>Brings a component to the state that its switches ask for.</summary>
    public static void Refresh(Component component)
    {
        if (!component.HasNode || !component.IsAlive || component.IsEnding)
        {
            return;
        }

        // Only the node's state counts here, so a component with Enabled false gets OnCreate too,
        // but no OnEnable.
        if (component.Phase == LifePhase.New && component.Node is { ActiveInTree: true, IsInTree: true })
        {
            component.Phase = LifePhase.Created;
            Guard.Run(static created => created.OnCreate(), component, "a creation");
        }

        // Worked out after OnCreate: if that sets Enabled to false, the component isn't switched
        // on and gets no OnDisable.
        var shouldBeOn = component.Phase == LifePhase.Created && component.IsActive && component.Node.IsInTree;
        if (shouldBeOn == component.IsSwitchedOn)
        {
            return;
        }

        if (shouldBeOn)
        {
            // Comes before OnEnable, so that an OnEnable that sets Enabled to false finds the
            // component on and SwitchOff dismisses it.
            component.IsSwitchedOn = true;
            Game.Current.Life.Enrol(component);
            Guard.Run(static on => on.OnEnable(), component, "a switching on");
        }
        else
        {
            SwitchOff(component);
        }
    }

    public static void Destroy(Component component)
    {
        if (!component.IsAlive || component.IsEnding)
        {
            return;
        }

        // Makes Refresh and Destroy return early when the last callbacks lead back to them.
        component.IsEnding = true;
        if (component.IsSwitchedOn)
        {
            SwitchOff(component);
        }

        if (component.Phase == LifePhase.Created)
        {
            Guard.Run(static gone => gone.OnDestroy(), component, "the end of a component");
        }

        // Comes last, so that IsAlive is still true in OnDisable and OnDestroy.
        component.EndLife();
    }

    private static void SwitchOff(Component component)
    {
        component.IsSwitchedOn = false;
        Game.Current.Life.Dismiss(component);
        Guard.Run(static off => off.OnDisable(), component, "a switching off");
    }

    private void Enrol(Component component)
    {
        Picture.Rearranged();
        var own = OverridesOf(component.GetType());
        if (!component.HasStarted)
        {
            _unstarted.Add(component);
        }

        AddIf(nameof(Component.OnFixedUpdate), _fixedUpdates);
        AddIf(nameof(Component.OnUpdate), _updates);
        AddIf(nameof(Component.OnLateUpdate), _lateUpdates);
        if (own.Contains(nameof(Component.OnFocus)) || own.Contains(nameof(Component.OnQuit)))
        {
            _all.Add(component);
        }

        void AddIf(string callback, Roll roll)
        {
            if (own.Contains(callback))
            {
                roll.Add(component);
            }
        }
    }

    private void Dismiss(Component component)
    {
        Picture.Rearranged();
        _unstarted.Remove(component);
        _fixedUpdates.Remove(component);
        _updates.Remove(component);
        _lateUpdates.Remove(component);
        _all.Remove(component);
    }

    private static HashSet<string> OverridesOf(Type type)
    {
        lock (Overrides)
        {
            if (!Overrides.TryGetValue(type, out var names))
            {
                // NonPublic is needed because the callbacks are protected. The base definition
                // leaves out methods that merely share a name: an override of OnUpdate gives
                // "OnUpdate", a new method called OnUpdate gives nothing.
                names = type
                    .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                    .Where(method => method.IsVirtual && method.DeclaringType != typeof(Component) &&
                                     method.GetBaseDefinition().DeclaringType == typeof(Component))
                    .Select(method => method.Name)
                    .ToHashSet();
                Overrides[type] = names;
            }

            return names;
        }
    }
}
