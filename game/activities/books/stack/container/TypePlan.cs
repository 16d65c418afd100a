using System.Reflection;
using Zerin.TorvikIoc.Core.V1;

namespace App.Activities.Books.Stack.Container;

/// <summary>How objects of a type are made and filled. Found out once for each type, as looking is slow.</summary>
/// <param name="Maker">A static method that makes them; it comes before any constructor.</param>
/// <param name="Constructor">The only one, or the marked one.</param>
/// <param name="Methods">Marked ones, those of the type itself first.</param>
internal sealed record TypePlan(
    MethodInfo? Maker, ConstructorInfo? Constructor, IReadOnlyList<MethodInfo> Methods, IReadOnlyList<MemberInfo> Members)
{
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <param name="isRoot">Where the search for members of base types ends.</param>
    public static TypePlan Of(Type type, Func<Type, bool> isRoot)
    {
        var chain = new List<Type>();
        for (var part = type; part is not null && !isRoot(part); part = part.BaseType)
        {
            chain.Add(part);
        }

        var constructors = type.GetConstructors(BindingFlags.Instance | Any);
        return new(
            Array.Find(type.GetMethods(BindingFlags.Static | Any), method => IsMarked<ConstructorAttribute>(method) && method.ReturnType == type),
            constructors is [var only] ? only : Array.Find(constructors, IsMarked<ConstructorAttribute>),
            [.. chain.SelectMany(static part => part.GetMethods(BindingFlags.Instance | Any)).Where(static method => !method.IsSpecialName && IsMarked<InjectAttribute>(method))],
            [
                .. chain.SelectMany(static part => part.GetFields(BindingFlags.Instance | Any)).Where(IsMarked<InjectAttribute>),
                .. chain.SelectMany(static part => part.GetProperties(BindingFlags.Instance | Any)).Where(IsMarked<InjectAttribute>),
            ]);
    }

    private static bool IsMarked<T>(MemberInfo member) where T : Attribute => member.IsDefined(typeof(T), inherit: true);
}
