using System.Collections;
using System.Reflection;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Interfaces;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

/// <summary>Fills a new view with the nodes and components that its members name.</summary>
public sealed class ViewInjector : IViewInjector
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<IViewInjectionRule> _globalInjectionRules = [];
    private readonly Dictionary<Type, List<IViewInjectionRule>> _injectionRules = [];

    // Looking is slow, and a type doesn't change.
    private readonly Dictionary<Type, IReadOnlyList<MemberInfo>> _members = [];

    public void AddInjectionRule<T>(IViewInjectionRule rule)
    {
        if (!_injectionRules.TryGetValue(typeof(T), out var rules))
        {
            _injectionRules[typeof(T)] = rules = [];
        }

        AddOnce(rules, rule);
    }

    public void AddInjectionRule(IViewInjectionRule rule) => AddOnce(_globalInjectionRules, rule);

    public void RemoveInjectionRules<T>() => _injectionRules.Remove(typeof(T));

    public void RemoveInjectionRules()
    {
        _injectionRules.Clear();
        _globalInjectionRules.Clear();
    }

    public void Inject(IContainer container, IViewFactory viewFactory, Type viewType, IView viewObject, string? viewCategory)
    {
        foreach (var rule in _globalInjectionRules.Concat(_injectionRules.GetValueOrDefault(viewType) ?? []))
        {
            rule.Execute(container, viewObject);
        }

        var top = viewObject.SceneNode ?? throw new InvalidOperationException($"{viewObject.GetType().Name} is gone already.");
        foreach (var member in MembersOf(viewObject.GetType()))
        {
            var mark = member.GetCustomAttribute<ChildReferenceAttribute>()!; // Only marked ones were collected.
            var path = viewFactory.HasInjectConfig(viewType, mark.TransformPathOrKey, viewCategory)
                ? viewFactory.GetInjectConfig(viewType, mark.TransformPathOrKey, viewCategory)
                : mark.TransformPathOrKey;
            var node = string.IsNullOrEmpty(path) ? top : top.Find(path);
            var category = mark.ContainerCategory.Length > 0 ? mark.ContainerCategory : null;
            Fill(viewObject, member, node, type => viewFactory.Create(type, node!, category, category)); // Asked only where there is a node.
        }
    }

    private static void AddOnce(List<IViewInjectionRule> rules, IViewInjectionRule rule)
    {
        if (!rules.Contains(rule))
        {
            rules.Add(rule);
        }
    }

    private static void Fill(IView view, MemberInfo member, Node? node, Func<Type, object> makeController)
    {
        var type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        if (member is FieldInfo && typeof(IEnumerable).IsAssignableFrom(type))
        {
            Write(view, member, MakeList(type, node));
        }
        else if (node is null)
        {
            return;
        }
        else if (typeof(IViewController).IsAssignableFrom(type))
        {
            Write(view, member, makeController(type));
        }
        else if (type.IsAssignableFrom(typeof(Node)) || typeof(Node).IsAssignableFrom(type))
        {
            Write(view, member, node);
        }
        else
        {
            Write(view, member, node.Components.FirstOrDefault(type.IsInstanceOfType));
        }
    }

    /// <summary>All direct children, or all active components of a type from the node downwards.</summary>
    private static IList MakeList(Type type, Node? node)
    {
        if (type is not { IsGenericType: true, IsInterface: false } || type.GetGenericArguments() is not [var element])
        {
            throw new InvalidOperationException($"A view can't be given a {type}; it takes a List<T>.");
        }

        var list = (IList)Activator.CreateInstance(type)!; // A list has a constructor.
        IEnumerable<object> found = element == typeof(Node) ? node?.Children ?? Enumerable.Empty<object>()
            : element.IsInterface ? []
            : node?.GetAllBelow<Component>().Where(element.IsInstanceOfType) ?? [];
        foreach (var item in found)
        {
            list.Add(item);
        }

        return list;
    }

    private static void Write(IView view, MemberInfo member, object? value)
    {
        if (member is FieldInfo field)
        {
            field.SetValue(view, value);
        }
        else
        {
            ((PropertyInfo)member).SetValue(view, value);
        }
    }

    private IReadOnlyList<MemberInfo> MembersOf(Type view)
    {
        if (!_members.TryGetValue(view, out var members))
        {
            var chain = new List<Type>();
            for (var part = view; part is not null && part != typeof(Component); part = part.BaseType)
            {
                chain.Add(part);
            }

            _members[view] = members =
            [
                .. chain.SelectMany(static part => part.GetFields(Own)).Where(IsMarked),
                .. chain.SelectMany(static part => part.GetProperties(Own)).Where(IsMarked),
            ];
        }

        return members;
    }

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(ChildReferenceAttribute), inherit: true);
}
