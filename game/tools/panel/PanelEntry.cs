using System.ComponentModel;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Tools.Panel;

/// <summary>Shows a member of a container: a value that is followed as it changes, or a button.</summary>
internal static class PanelEntry
{
    private const float Height = 76;
    private const float NameShare = 0.36f;
    private const float FontSize = 34;
    private const float LineHeight = 48;
    private const string Hidden = "••••••";

    public static UiNode Of(object container, MemberInfo member, string name) => member switch
    {
        PropertyInfo { SetMethod.IsPublic: true } property => Row(name, Field(container, property)),
        PropertyInfo property => Row(name, Shown(container, property)),
        _ => Button(name, () => Run(container, (MethodInfo)member)),
    };

    public static CardButton Button(string name, Action action)
    {
        var button = new CardButton(name, new(0, Height + 12)) { Sound = "" };
        button.Face.Children.Add(new Text("Text", FontSize) { Words = name }.Inset(12, 0, 12, 0));
        button.Clicked += action;
        return button;
    }

    private static void Run(object container, MethodInfo method) => Loop.Forget(Call(container, method));

    private static async Task Call(object container, MethodInfo method)
    {
        if (method.Invoke(container, null) is Task flow)
        {
            await flow;
        }
    }

    private static UiNode Row(string name, UiNode value)
    {
        (value.Anchors, value.Pivot, value.Size) = (new(new(NameShare, 0), Vector2.One), new(0.5f, 0.5f), default);
        return new UiNode(name)
        {
            Size = new(0, Height),
            Children = { new Text("Name", FontSize) { Words = name, Align = TextAlign.Left, Anchors = new(Vector2.Zero, new(NameShare, 1)), Size = default }, value },
        };
    }

    private static Text Shown(object container, PropertyInfo property)
    {
        var text = new Text("Value", FontSize) { Align = TextAlign.Left, Colour = Palette.SoftInk };
        text.Add(new Follow
        {
            Read = () => Write(container, property),
            Show = words =>
            {
                text.Words = words;
                ((UiNode)text.Parent!).Size = new(0, MathF.Max(Height, (words.Count('\n') + 1) * LineHeight)); // It stands in a row.
            },
        });
        return text;
    }

    private static InputBox Field(object container, PropertyInfo property)
    {
        var box = new InputBox(property.Name, 0, Height, FontSize);
        box.Field.IsSecret = IsSecret(property);
        box.Field.Changed += typed => Set(container, property, typed);
        box.Add(new Follow { Read = () => $"{property.GetValue(container)}", Show = words => box.Field.SetSilently(words), IsBusy = () => box.Field.HasFocus });
        return box;
    }

    // What is no number yet, such as "-", waits for the next letter.
    private static void Set(object container, PropertyInfo property, string typed)
    {
        var converter = TypeDescriptor.GetConverter(property.PropertyType);
        if (converter.IsValid(typed))
        {
            property.SetValue(container, converter.ConvertFromString(null, CultureInfo.InvariantCulture, typed));
        }
    }

    private static string Write(object container, PropertyInfo property)
    {
        var words = $"{property.GetValue(container)}";
        return IsSecret(property) && words.Length > 0 ? Hidden : words;
    }

    private static bool IsSecret(PropertyInfo property) => property.IsDefined(typeof(PasswordPropertyTextAttribute));

    /// <summary>Values change behind the panel's back.</summary>
    private sealed class Follow : Zerin.Engine.Component
    {
        private string? _shown;

        public required Func<string> Read { get; init; }

        public required Action<string> Show { get; init; }

        public Func<bool> IsBusy { get; init; } = static () => false;

        protected override void OnUpdate()
        {
            if (!IsBusy() && Read() is var now && now != _shown)
            {
                _shown = now;
                Show(now);
            }
        }
    }
}
