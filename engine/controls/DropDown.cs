namespace Zerin.Engine;

/// <summary>
/// One choice of a list that opens on a press. The list hangs on the drop-down's box while it is open, in front of
/// everything else on the canvas, and a tap anywhere closes it.
/// </summary>
public sealed class DropDown : Control, IPointerClick
{
    private UiNode? _open;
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
        cover.Pressed += _ => Close();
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
        if (IsOpen && Keyboard.Take(Key.Escape))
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

    private void Choose(int option)
    {
        Close();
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
