using System.Globalization;

namespace Zerin.Engine;

/// <summary>
/// Text that the player types. It shows the text on its label, in one line that is made smaller when it gets too long,
/// and moves the caret.
/// </summary>
public sealed class TextField : Control
{
    private const float BlinkSeconds = 0.5f;

    private TextEdit _edit = new("", 0);
    private double _caretMoved;

    public event Action<string>? Changed;

    /// <summary>Raised on Enter and when the keyboard goes elsewhere.</summary>
    public event Action<string>? Ended;

    public required Label Label { get; init; }

    /// <summary>Shows <see cref="Placeholder"/> while nothing is typed.</summary>
    public Label? PlaceholderLabel { get; init; }

    /// <summary>A thin node on the label's own, shown while the field has the keyboard.</summary>
    public UiNode? Caret { get; init; }

    public string Value
    {
        get => _edit.Text;
        set
        {
            if (value != _edit.Text)
            {
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    public string Placeholder
    {
        get;
        set
        {
            field = value;
            ShowText();
        }
    } = "";

    /// <summary>In letters, however many marks they carry.</summary>
    public int MaxLength { get; set; } = int.MaxValue;

    /// <summary>Goes on in further lines instead. The label has to have room for <see cref="MaxLength"/>.</summary>
    public bool HasSeveralLines { get; init; }

    public bool DigitsOnly { get; set; }

    /// <summary>Shows a dot for each letter.</summary>
    public bool IsSecret { get; set; }

    public bool HasFocus => Keyboard.Field == this;

    private static string Composition => Game.Current.Input.Composition;

    public void SetSilently(string value)
    {
        _edit = new(value, value.Length);
        ShowText();
    }

    public void TakeFocus()
    {
        if (!HasFocus && CanBeUsed && IsActive)
        {
            Keyboard.Field?.DropFocus();
            Keyboard.Field = this;
            _caretMoved = Time.Now;
        }
    }

    public void DropFocus()
    {
        if (HasFocus)
        {
            Keyboard.Field = null;
            ShowText();
            Ended?.Invoke(Value);
        }
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        TakeFocus();
        if (HasFocus && Label.Node is UiNode node)
        {
            var place = node.FromScreen(e.Position);
            var letter = Label.LaidOut.LetterAt(new(place.X - node.Box.Left, node.Box.Top - place.Y));
            MoveCaret(_edit with { Caret = Math.Min(letter, Value.Length) });
        }
    }

    protected internal override void OnCreate()
    {
        Label.Wraps = HasSeveralLines;
        Label.ShrinksToFit = !HasSeveralLines;
        ShowText();
    }

    protected internal override void OnUpdate()
    {
        if (!HasFocus)
        {
            return;
        }

        while (HasFocus && Game.Current.Input.Strokes.TryDequeue(out var stroke))
        {
            Take(stroke);
        }

        ShowText();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        if (HasFocus)
        {
            // Whoever hides the field knows that its text has ended.
            Keyboard.Field = null;
            ShowText();
        }
    }

    private void Take(KeyStroke stroke)
    {
        // Until a composition is finished, the keys belong to it.
        if (stroke.Key is not null && Composition.Length > 0)
        {
            return;
        }

        switch (stroke.Key)
        {
            case null:
                Change(_edit.Typed(Fit(stroke.Text)));
                break;
            case Key.Paste:
                // The lines of a list stand side by side.
                Change(_edit.Typed(Fit(Game.Current.Devices.Window.CopiedText.Trim().ReplaceLineEndings(", "))));
                break;
            case Key.Enter:
                DropFocus();
                break;
            case Key.Backspace:
                Change(_edit.Left().Erased(_edit));
                break;
            case Key.Delete:
                Change(_edit.Erased(_edit.Right()));
                break;
            case Key.Left:
                MoveCaret(_edit.Left());
                break;
            case Key.Right:
                MoveCaret(_edit.Right());
                break;
            case Key.Home or Key.Up:
                MoveCaret(_edit with { Caret = 0 });
                break;
            case Key.End or Key.Down:
                MoveCaret(_edit with { Caret = Value.Length });
                break;
        }
    }

    /// <summary>What of the typed text may go in.</summary>
    private string Fit(string typed)
    {
        var allowed = string.Concat(typed.Where(letter => !char.IsControl(letter) && (!DigitsOnly || char.IsAsciiDigit(letter))));
        // A mark belongs to the letter before it and needs no room.
        if (CountLetters(_edit.Typed(allowed).Text) <= MaxLength)
        {
            return allowed;
        }

        var room = MaxLength - CountLetters(Value);
        return room <= 0 ? "" : new StringInfo(allowed).SubstringByTextElements(0, room);

        static int CountLetters(string text) => new StringInfo(text).LengthInTextElements;
    }

    private void Change(TextEdit edit)
    {
        var before = Value;
        MoveCaret(edit);
        if (Value != before)
        {
            Changed?.Invoke(Value);
        }
    }

    private void MoveCaret(TextEdit edit)
    {
        _edit = edit;
        _caretMoved = Time.Now;
        ShowText();
    }

    private void ShowText()
    {
        var composed = HasFocus ? Composition : "";
        var text = composed.Length == 0 ? Value : Value.Insert(_edit.Caret, composed);
        Label.Text = IsSecret ? new string('•', text.Length) : text;
        if (PlaceholderLabel is not null)
        {
            PlaceholderLabel.Text = Label.Text.Length == 0 ? Placeholder : "";
        }

        if (Caret is null)
        {
            return;
        }

        var showsCaret = HasFocus && (int)((Time.Now - _caretMoved) / BlinkSeconds) % 2 == 0;
        Caret.Active = showsCaret;
        if (showsCaret)
        {
            var laidOut = Label.LaidOut;
            var place = laidOut.PlaceOf(_edit.Caret + composed.Length);
            Caret.Anchors = Anchors.TopLeft;
            Caret.Pivot = new(0.5f, 0.5f);
            Caret.At = new(place.X, -place.Y);
            Caret.Size = Caret.Size with { Y = laidOut.CaretHeight };
        }
    }
}
