namespace Zerin.Engine;

/// <summary>
/// One choice of a list that opens on a press. The list hangs on the drop-down's box while it is open, in front of
/// everything else on the canvas, and a tap anywhere closes it.
/// </summary>
public sealed class DropDown : Control, IPointerClick
{
    // Who opens it with a double click means to see it, and who chooses with one means nothing that lies behind.
    private const double SecondClickSeconds = 0.5;
    private const double ChosenSeconds = 0.3;

    private UiNode? _open;
    private double _openedAt;
    private double _chosenAt;
    private int _value;

    public event Action<int>? Changed;

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    } = [];

    /// <summary>Place of the choice among the options.</summary>
    public int Value
    {
        get => _value;
        set
        {
            if (value != _value)
            {
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    /// <summary>Shows the chosen text.</summary>
    public Label? Caption { get; set; }

    /// <summary>Makes the open list. Its entries are buttons, in the order of the options.</summary>
    public Func<IReadOnlyList<string>, UiNode>? BuildList { get; set; }

    public bool IsOpen => _open is not null;

    public void SetSilently(int value)
    {
        _value = value;
        ShowValue();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (CanBeUsed)
        {
            Open();
        }
    }

    public void Open()
    {
        if (IsOpen || BuildList is null || Node.GetAbove<Canvas>() is not { } canvas)
        {
            return;
        }

        var list = BuildList(Options);
        Node.Children.Add(list);
        var cover = new Touchable();
        cover.Pressed += _ => CloseByTap();
        (_openedAt, _chosenAt) = (Time.Now, double.PositiveInfinity);
        _open = new UiNode($"{Node.Name} list", cover) { Anchors = Anchors.Fill, IgnoresLayout = true };
        canvas.Root.Node.Children.Add(_open);
        MoveTo(_open, list);

        var place = 0;
        foreach (var button in list.GetAllBelow<Button>())
        {
            var option = place++;
            button.Clicked += () => Choose(option);
        }
    }

    public void Close()
    {
        _open?.Destroy();
        _open = null;
    }

    protected internal override void OnCreate() => ShowValue();

    protected internal override void OnUpdate()
    {
        if (IsOpen && (Time.Now - _chosenAt >= ChosenSeconds || Keyboard.Take(Key.Escape)))
        {
            Close();
        }
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    /// <summary>Keeps the list where it hangs, and as large as it is there.</summary>
    private static void MoveTo(UiNode cover, UiNode list)
    {
        var (position, size) = (list.Position, list.BoxSize);
        list.KeepPivot();
        list.SetParent(cover);
        list.Anchors = Anchors.Centre;
        list.Size = size;
        list.Position = position;
    }

    private void CloseByTap()
    {
        if (Time.Now - _openedAt >= SecondClickSeconds)
        {
            Close();
        }
    }

    private void Choose(int option)
    {
        _chosenAt = Math.Min(_chosenAt, Time.Now);
        Value = option;
    }

    private void ShowValue()
    {
        if (Caption is not null)
        {
            Caption.Text = _value >= 0 && _value < Options.Count ? Options[_value] : "";
        }
    }
}
