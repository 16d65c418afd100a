using System.Reflection;
using App.Activities.Books.Stack.Container;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

/// <summary>Builds plain objects by their constructor and fills what they have marked.</summary>
public class Injector(IContainer container) : IInjector
{
    private readonly Dictionary<Type, TypePlan> _plans = [];

    // What is being made or filled right now, the innermost last.
    private readonly List<Type> _currentlyResolvingTypes = [];

    public LogHandler? LogHandler { protected get; set; }

    protected IContainer Container => container;

    /// <summary>Without filling its members.</summary>
    public object? Resolve(Type type, IResolveContext? resolveContext)
    {
        if (type.IsInterface)
        {
            LogHandler?.Invoke("Injector: {0}", $"Trying to resolve an interface instead of a concrete type! : {type.Name}");
            return null;
        }

        return During(type, () => PlanOf(type) switch
        {
            { Maker: { } maker } => Call(maker, null, Fill(type, maker, resolveContext, container)),
            { Constructor: { } constructor } => constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, Fill(type, constructor, resolveContext, container), null),
            _ => Make(type),
        });
    }

    public virtual object? Resolve(Type type, object? target, IResolveContext? resolveContext) =>
        throw new NotImplementedException("Only the injector of a scene builds something on a node.");

    public void Inject(object objValue) => Inject(objValue, null);

    public void Inject(object objValue, IResolveContext? resolveContext)
    {
        var type = objValue.GetType();
        var plan = PlanOf(type);
        During(type, () =>
        {
            foreach (var method in plan.Methods)
            {
                Call(method, objValue, Fill(type, method, resolveContext));
            }

            foreach (var member in plan.Members)
            {
                Inject(objValue, type, member, resolveContext);
            }

            return objValue;
        });
    }

    /// <summary>By the constructor without parameters. Like everything here, it passes an error on as it is.</summary>
    internal static object? Make(Type type) => Activator.CreateInstance(
        type, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions, null, null, null);

    protected virtual bool IsRootType(Type type) => type == typeof(object);

    /// <summary>A static method that makes objects of the type; null where there is none.</summary>
    protected object? CallMaker(Type type, IResolveContext? resolveContext, params object?[] extras) =>
        PlanOf(type).Maker is { } maker ? During(type, () => Call(maker, null, Fill(type, maker, resolveContext, extras))) : null;

    private static object? Call(MethodInfo method, object? target, object?[] arguments) =>
        method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    /// <summary>Also ends with an error: whoever tries again must not be taken for a circle.</summary>
    private object? During(Type type, Func<object?> work)
    {
        _currentlyResolvingTypes.Add(type);
        try
        {
            return work();
        }
        finally
        {
            _currentlyResolvingTypes.Remove(type);
        }
    }

    private TypePlan PlanOf(Type type)
    {
        if (!_plans.TryGetValue(type, out var plan))
        {
            plan = TypePlan.Of(type, IsRootType);
            _plans[type] = plan;
        }

        return plan;
    }

    /// <param name="extras">Given where nothing is bound to a parameter's type; only those who make an object have any.</param>
    private object?[] Fill(Type type, MethodBase method, IResolveContext? context, params object?[] extras)
    {
        var parameters = method.GetParameters();
        var arguments = new object?[parameters.Length];
        for (var i = 0; i < parameters.Length; i++)
        {
            arguments[i] = Find(type, method, parameters[i], context, extras);
        }

        return arguments;
    }

    private object? Find(Type type, MethodBase method, ParameterInfo parameter, IResolveContext? context, object?[] extras)
    {
        var wanted = parameter.ParameterType;
        if (!container.HasBindingFor(wanted))
        {
            var extra = Array.Find(extras, wanted.IsInstanceOfType);
            if (extra is null)
            {
                LogHandler?.Invoke(
                    "Injector: {0} - Type is not bound in the container, assigning as null {1}, parameter index: {2}", NameOf(type, method), wanted, parameter.Position);
            }

            return extra;
        }

        var isCircle = method is ConstructorInfo || method.IsStatic
            ? _currentlyResolvingTypes.Exists(wanted.IsAssignableFrom)
            : wanted.IsAssignableFrom(type) || _currentlyResolvingTypes.Contains(wanted);
        if (isCircle)
        {
            LogHandler?.Invoke(
                $"Injector: Circular dependency detected in {(method is ConstructorInfo ? "Type" : "Method")} {{0}}{(method is ConstructorInfo ? "" : ",")} parameter index: {{1}}",
                NameOf(type, method), parameter.Position);
            return null;
        }

        return container.ResolveWithCategory(wanted, parameter.GetCustomAttribute<InjectAttribute>()?.Category, context);
    }

    private void Inject(object objValue, Type type, MemberInfo member, IResolveContext? context)
    {
        var (wanted, kind) = member is FieldInfo { FieldType: var fieldType } ? (fieldType, "Field") : (((PropertyInfo)member).PropertyType, "Property");
        var category = member.GetCustomAttribute<InjectAttribute>()?.Category;
        object value;
        if (wanted.IsInstanceOfType(container))
        {
            value = container;
        }
        else if (_currentlyResolvingTypes.Exists(wanted.IsAssignableFrom) && container.GetBinding(wanted, category) is { BindingType: BindingType.Transient })
        {
            LogHandler?.Invoke($"Injector: Circular dependency detected in {kind} {{0}}.{{1}}", type, member.Name);
            return;
        }
        else
        {
            value = container.ResolveWithCategory(wanted, category, context);
        }

        if (member is FieldInfo field)
        {
            field.SetValue(objValue, value);
        }
        else
        {
            ((PropertyInfo)member).SetValue(objValue, value);
        }
    }

    private static string NameOf(Type type, MethodBase method) => method is ConstructorInfo ? $"{type}" : $"{type}.{method.Name}";
}
