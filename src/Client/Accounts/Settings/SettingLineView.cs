namespace Kestrune.Client.Accounts;

/// <summary>A line of the settings. A click beside the line's switch or button means that one, too.</summary>
public sealed class SettingLineView : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (Node.Find<Toggle>() is { IsUsable: true } toggle)
            toggle.OnPointerClick(e);
        else
            Node.Find<Button>()?.OnPointerClick(e);
    }
}

/// <summary>Lays out the lines of the settings, which share the height of their place: some players have more of them.</summary>
public sealed class SettingLinesView : Component
{
    /// <summary>The most lines that have their usual distance; more stand closer.</summary>
    private const int Usual = 6;

    /// <summary>The scale of switches and buttons in lines that stand close.</summary>
    private const float Close = 0.88f;

    private int _count;

    /// <summary>Whether the number of lines is as before; each line knows itself whether it is there.</summary>
    protected override bool Idle => Lines.Count() == _count;

    private IEnumerable<Node> Lines => Node.Children.Where(line => line.Active);

    protected override void OnLateUpdate()
    {
        if (Idle)
            return;
        var lines = Lines.ToList();
        _count = lines.Count;
        var scale = _count > Usual ? Close : 1;
        foreach (var (index, line) in lines.Index())
        {
            line.Child("seam")?.Active = index > 0;
            line.Child("arrow")?.Scale = new(Bg.M.text.dir == LangDir.RTL ? -1 : 1, 1);
            if (line.Find<Control>() is { } control && control.Node != line)
                control.Node.Scale = new(scale, scale);
        }
    }
}
