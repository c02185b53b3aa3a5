using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A row into which some containers of the lobby are moved when it is created.</summary>
public sealed class LobbyHorizontalGroupView : Component
{
    /// <summary>The names of the containers from left to right, separated by spaces.</summary>
    public string viewContainers { get; set; } = "";

    protected override void OnCreate()
    {
        var lobby = Node.FindAbove<LobbyView>()!.Node;
        foreach (var name in viewContainers.Split(' '))
        {
            var container = lobby.Descendant(name)!;
            container.MoveTo(Node);
            container.Scale = new SKPoint(1, 1);
        }
    }
}
