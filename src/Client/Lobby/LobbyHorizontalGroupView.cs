using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>Gathers containers that stand elsewhere in the lobby in one row.</summary>
public class LobbyHorizontalGroupView : Component
{
    [FromView]
    private readonly Node[] _viewContainers = [];

    [FromView]
    private readonly Node _parentForViews = null!;

    protected override void OnStart()
    {
        foreach (var container in _viewContainers)
        {
            container.MoveTo(_parentForViews);
            container.Scale = new SKPoint(1, 1);
        }
    }
}
