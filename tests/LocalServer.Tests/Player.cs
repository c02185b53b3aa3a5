using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Kestrune.Wire;

namespace Kestrune.LocalServer.Tests;

/// <summary>A bare client of the game socket, which only sends and receives messages.</summary>
public sealed class Player : IDisposable
{
    /// <summary>The longest time that an answer may take on a busy machine.</summary>
    public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    private readonly TcpClient _client = new() { NoDelay = true };
    private readonly FrameReader _reader;

    public Player(int port)
    {
        _client.Connect("127.0.0.1", port);
        _reader = new FrameReader(_client.GetStream());
    }

    public void Dispose() => _client.Dispose();

    public static async Task<Player> LogIn(GameServer server, string device)
    {
        var player = new Player(server.Port);
        player.Send("L1", device, 2, 1000000);
        await player.Receive("L1");
        return player;
    }

    public void Send(string code, params object?[] values)
    {
        Assert.True(Frame.TryPack(new Encoder().Encode(QuillmarMessages.Create(code, values)), out var frame));
        SendBytes(frame);
    }

    public void SendBytes(byte[] bytes) => _client.GetStream().Write(bytes);

    /// <summary>Waits for the next message; null when the server has ended the connection.</summary>
    public async Task<MMessage?> Receive()
    {
        using var limit = new CancellationTokenSource(Timeout);
        return await _reader.ReadAsync(limit.Token) is { } payload ? new Decoder().Decode(payload) : null;
    }

    /// <summary>Waits for the next message with this code, and passes over others before it.</summary>
    public async Task<MMessage> Receive(string code)
    {
        while (await Receive() is { } message)
            if (message.Code == code)
                return message;
        throw new EndOfStreamException($"The connection ended without {code}.");
    }

    public async Task<MMessage> Ask(string code, params object?[] values)
    {
        Send(code, values);
        return await Receive(code);
    }

    /// <summary>Sends a command over HTTP as the player whose login was answered, and returns the answer.</summary>
    public static async Task<JsonObject> AskApi(
        GameServer server,
        MMessage login,
        string command,
        JsonObject? request = null
    )
    {
        using var http = new HttpClient { BaseAddress = server.Address };
        http.DefaultRequestHeaders.Add("Auth-Token", login.GetString(2));
        var reply = await http.PostAsJsonAsync($"api/{command}", request ?? []);
        return (await reply.Content.ReadFromJsonAsync<JsonObject>())![command.Split('/')[^1]]!.AsObject();
    }
}
