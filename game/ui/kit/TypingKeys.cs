using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Keys to tap, for those who sit there without a keyboard. They write at the end of a field.</summary>
public class TypingKeys : UiNode
{
    /// <summary>Takes the last letter away. Held down, it goes on.</summary>
    public const char Eraser = '<';

    public const char Space = ' ';

    private const float Gap = 14;
    private const float LetterShare = 0.58f; // Leaves room for the marks above capitals.

    private readonly Opening _opening = new();
    private readonly TextField _field;
    private readonly List<Text> _letters = [];

    /// <param name="name">Of the node.</param>
    /// <param name="width">Of its longest row.</param>
    /// <param name="rows">A key for each letter.</param>
    /// <param name="columns">Keys are never wider than those of a row with so many.</param>
    /// <param name="keyHeight">Of one key.</param>
    /// <param name="lineHeight">From one row to the next.</param>
    /// <param name="field">Gets what is tapped, as far as there is room, and keeps the keyboard.</param>
    public TypingKeys(string name, float width, IReadOnlyList<string> rows, int columns, float keyHeight, float lineHeight, TextField field) : base(name)
    {
        _field = field;
        Add(_opening);
        Size = new(width, ((rows.Count - 1) * lineHeight) + keyHeight);
        foreach (var (place, row) in rows.Index())
        {
            var keys = new UiNode("Row", new Row { Spacing = Gap }) { Anchors = Anchors.TopEdge, At = new(0, -place * lineHeight), Size = new(0, keyHeight) };
            var keyWidth = ((width + Gap) / Math.Max(row.Length, columns)) - Gap;
            foreach (var letter in row)
            {
                keys.Children.Add(MakeKey(letter, new(keyWidth, keyHeight)));
            }

            Children.Add(keys);
        }
    }

    /// <summary>Something was written with them.</summary>
    public event Action? Wrote;

    /// <summary>What stands on the keys, and is written.</summary>
    protected IReadOnlyList<Text> Letters => _letters;

    /// <summary>The text after a tap on a letter.</summary>
    protected virtual string Append(string text, string letter) => text + letter;

    private CardButton MakeKey(char letter, Vector2 size)
    {
        var key = new CardButton(letter.ToString(), size) { Sound = UiSounds.Tab };
        if (letter is Eraser or Space)
        {
            key.Face.Children.Add(new UiNode("Icon", new IconDrawing { Icon = letter == Eraser ? Icon.Erase : Icon.Space, Colour = Palette.Ink }) { Size = new(64) });
        }
        else
        {
            var text = new Text("Letter", size.Y * LetterShare) { Words = letter.ToString(), IsForReading = true, Size = size };
            _letters.Add(text);
            key.Face.Children.Add(text);
            key.Clicked += () => Write(text.Words);
        }

        if (letter == Eraser)
        {
            key.Add(new Repeating { Button = key.Button, Act = Erase });
        }
        else if (letter == Space)
        {
            key.Clicked += () => Write(" ");
        }

        return key;
    }

    private void Write(string letter)
    {
        // Whoever opens the question with a double click has typed nothing.
        if (Time.Now - _opening.At < Motion.SecondTapSeconds)
        {
            return;
        }

        var text = Append(_field.Value, letter);
        if (text.Length <= Math.Max(_field.MaxLength, _field.Value.Length))
        {
            _field.Value = text;
            Wrote?.Invoke();
        }

        _field.TakeFocus();
    }

    private void Erase()
    {
        if (_field.Value.Length > 0)
        {
            _field.Value = _field.Value[..^1];
        }

        _field.TakeFocus();
    }

    private sealed class Opening : Component
    {
        public double At { get; private set; }

        protected override void OnEnable() => At = Time.Now;
    }

    /// <summary>Does what a tap does, and again and again while the key is held down.</summary>
    private sealed class Repeating : Component
    {
        private const float FirstSeconds = 0.5f;
        private const float NextSeconds = 0.08f;

        private float _heldSeconds;
        private int _times;

        public required Button Button { get; init; }

        public required Action Act { get; init; }

        protected override void OnCreate() => Button.Clicked += Tap;

        protected override void OnDestroy() => Button.Clicked -= Tap;

        protected override void OnUpdate()
        {
            if (Button.State != ControlState.Pressed)
            {
                (_heldSeconds, _times) = (0, 0);
                return;
            }

            _heldSeconds += Time.DeltaTime;
            if (_heldSeconds >= FirstSeconds + (_times * NextSeconds))
            {
                _times++;
                Act();
            }
        }

        // Who lets go has seen enough of it.
        private void Tap()
        {
            if (_times == 0)
            {
                Act();
            }
        }
    }
}
