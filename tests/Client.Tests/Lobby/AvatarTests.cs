/*
 * Checks how avatar pictures are remembered, with a small local HTTP server that gives the same
 * picture to every request and counts the requests. The constructor starts Serve in the background
 * and names the server's address to the client as the place of its remote assets. The test then
 * tells a remembered picture from a downloaded one by the count and by whether it is there at
 * once.
 */
using System.Net;
using SkiaSharp;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>Pictures of players, which come from a server.</summary>
public sealed class AvatarTests : IDisposable
{
    private readonly HttpListener _server;
    private readonly ClientStage _client;
    /// <summary>
    /// Serve alone writes it, one request after the other, while the test reads it from another
    /// thread.
    /// </summary>
    private volatile int _downloads;

    public AvatarTests()
    {
        (_server, var address) = LocalHttp.Listen();
        _ = Task.Run(Serve);
        _client = new(settings: new() { urls = new() { prod = new() { remoteAssets = address + "/" } } });
    }

    public void Dispose()
    {
        // Closing the listener makes the pending GetContextAsync throw, which Serve catches before
        // its loop ends.
        _server.Close();
        _client.Dispose();
    }

    /// <summary>Lists are often refreshed with new models of the same players, and the last fifty pictures are remembered.</summary>
    [Fact]
    public void A_player_who_is_seen_again_has_a_face_at_once()
    {
        var view = _client.Stage.Show<AvatarView>("<avatar name='face' />");
        _client.Run();
        view.SetModel("7", "0.png");
        _client.Stage.RunUntilReal(() => view.model!.profilePicture != null);
        var face = view.image.Sprite;
        view.SetModel("7", "0.png");
        // Nothing runs between SetModel and this check, so the picture must come from memory.
        Assert.Equal((face, 1), (view.image.Sprite, _downloads));

        // Fifty more pictures push out the first one. The downloads are then 1 + 50 = 51, "1.png"
        // is still remembered, and "0.png" is no longer there at once.
        foreach (var other in Enumerable.Range(1, 50))
        {
            view.SetModel("8", $"{other}.png");
            _client.Stage.RunUntilReal(() => view.model!.profilePicture != null);
        }
        view.SetModel("8", "1.png");
        Assert.Equal((true, 51), (view.model!.profilePicture != null, _downloads));
        view.SetModel("7", "0.png");
        Assert.Null(view.model!.profilePicture);
    }

    private async Task Serve()
    {
        using var image = SKImage.Create(new SKImageInfo(9, 9));
        var picture = image.Encode().ToArray();
        while (_server.IsListening)
            try
            {
                var context = await _server.GetContextAsync();
                _downloads++;
                context.Response.Close(picture, willBlock: false);
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException) { }
    }
}
