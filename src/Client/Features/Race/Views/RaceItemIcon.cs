namespace Kestrune.Client.Features.Race;

/// <summary>A picture of what the race collects, wherever one is spoken of.</summary>
public sealed class RaceItemIcon : BgViewBehaviour
{
    [FromView]
    private readonly Picture _icon = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.raceEvolution.onAwardDataChanged, UpdateView);
        listeners.Add(Bg.C.raceEvolution.onTableConfigsChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (Bg.C.raceEvolution.isPlanActive)
            Bg.C.raceEvolution.LoadIcon(icon => _icon.Sprite = icon);
    }
}
