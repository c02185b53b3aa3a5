namespace Kestrune.Gallery;

/// <summary>
/// A window that shows one exhibit after another. Right and Left (or Page Down and Page Up) go through them, F1 shows
/// the list, F5 begins the present one anew; keys that the exhibit itself uses are left to it.
/// </summary>
internal sealed class Walk
{
    private const int OverEverything = 1_000_000;

    private readonly IReadOnlyList<Exhibit> _all = Exhibit.WithPlainViews;
    private Window? _window;
    private int _index;
    private Node? _list;

    public Walk(string? name)
    {
        if (name != null && Exhibit.Find(name) is { } first)
            _index = _all.ToList().IndexOf(first);
    }

    public void Run()
    {
        using var window = _window = new Window(Hang(), "Gallery");
        window.Run();
    }

    private Scene Hang()
    {
        var scene = new Scene();
        scene.System<Sounds>().Output = SpeakerOutput.Open();
        _all[_index].Hang(scene);
        scene.System<Keyboard>().Unused.Add(stroke => OnKey(scene, stroke.Key));
        Console.WriteLine($"{_index + 1}/{_all.Count} {_all[_index].Name}");
        return scene;
    }

    private void OnKey(Scene scene, Key key)
    {
        if (key is Key.Right or Key.PageDown)
            GoTo(scene, _index + 1);
        else if (key is Key.Left or Key.PageUp)
            GoTo(scene, _index - 1);
        else if (key == Key.F5)
            GoTo(scene, _index);
        else if (key == Key.F1)
            SwitchList(scene);
    }

    private void GoTo(Scene from, int index)
    {
        _index = (index + _all.Count) % _all.Count;
        _list = null;
        var next = Hang();
        _window!.Show(next);
        // The old scene is in the middle of a frame and can't be disposed yet.
        next.Main.Post(from.Dispose);
    }

    private void SwitchList(Scene scene)
    {
        if (_list != null)
        {
            _list.Destroy();
            _list = null;
            return;
        }
        _list = Views.Create("exhibits", scene.Root);
        _list.SortingOrder = OverEverything;
        var rows = _list.Find<RecyclingList>()!;
        rows.Bind = (row, i) =>
        {
            row.Find<Label>()!.Text = _all[i].Name;
            var button = row.Get<Button>()!;
            button.OnClick.RemoveAll();
            button.OnClick.Add(() => GoTo(scene, i));
        };
        rows.Reset(_all.Count);
        rows.Show(_index, 0.5f);
    }
}
