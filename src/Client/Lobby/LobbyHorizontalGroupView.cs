using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A row that takes in containers which the lobby's view has placed elsewhere.</summary>
public sealed class LobbyHorizontalGroupView : Component
{
    /// <summary>The names of the containers, from left to right.</summary>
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
