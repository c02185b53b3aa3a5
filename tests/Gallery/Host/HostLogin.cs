using System.Net.Sockets;
using Kestrune.LocalServer;

namespace Kestrune.Gallery;

/// <summary>
/// Keeps a player logged in to a game server. Features that ask over HTTP need no more of the connection than the token that
/// came with the login.
/// </summary>
public sealed class HostLogin : IDisposable
{
    private const int Desktop = 2;
    private const int Version = 1_000_000;

    private readonly TcpClient _client = new();
    private readonly FrameReader _reader;

    private HostLogin(int port)
    {
        _client.Connect("127.0.0.1", port);
        _reader = new(_client.GetStream());
    }

    public long Player { get; private set; }

    public string Name { get; private set; } = "";

    public string Token { get; private set; } = "";

    public long Coins { get; private set; }

    public long Gems { get; private set; }

    public static HostLogin Enter(GameServer server, string device)
    {
        var login = new HostLogin(server.Port);
        Task.Run(() => login.EnterAsync(device)).Wait();
        return login;
    }

    public void Dispose() => _client.Dispose();

    private async Task EnterAsync(string device)
    {
        Frame.TryPack(new Encoder().Encode(QuillmarMessages.Create("L1", device, Desktop, Version)), out var frame);
        await _client.GetStream().WriteAsync(frame);
        MMessage answer;
        do answer = new Decoder().Decode(
            await _reader.ReadAsync() ?? throw new EndOfStreamException("The server let nobody in.")
        );
        while (answer.Code != "L1");
        (Player, Name, Token) = (answer.GetLong(0), answer.GetString(1), answer.GetString(2));
        (Coins, Gems) = (answer.GetLong(3), answer.GetLong(34));
        // The server would otherwise drop the connection to a player who doesn't read its messages.
        _ = ListenAsync();
    }

    private async Task ListenAsync()
    {
        try
        {
            while (await _reader.ReadAsync() != null) { }
        }
        catch (IOException)
        {
            // The server or the window has closed.
        }
    }
}
