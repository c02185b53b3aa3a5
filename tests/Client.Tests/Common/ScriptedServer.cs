using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Net;
using System.Text;

namespace Kestrune.Client.Tests;

/// <summary>A local HTTP server that gives the prepared answers one after another, and then only 404.</summary>
internal sealed class ScriptedServer : IDisposable
{
    private readonly HttpListener _listener;
    private readonly ConcurrentQueue<(int Status, string Body)> _answers = [];

    /// <summary>In place of a status: the connection breaks before the answer.</summary>
    public const int Nothing = 0;

    public ScriptedServer()
    {
        (_listener, Address) = LocalHttp.Listen();
        _ = Task.Run(Serve);
    }

    public string Address { get; }

    /// <summary>The requests so far. The list is immutable, since more may arrive while a test reads it.</summary>
    public ImmutableList<(string Path, WebHeaderCollection Headers, string Body)> Requests { get; private set; } = [];

    public ScriptedServer Answer(int status, string body)
    {
        _answers.Enqueue((status, body));
        return this;
    }

    public void Dispose() => _listener.Close();

    private async Task Serve()
    {
        while (_listener.IsListening)
            try
            {
                var context = await _listener.GetContextAsync();
                using var reader = new StreamReader(context.Request.InputStream);
                Requests = Requests.Add(
                    (
                        context.Request.RawUrl!,
                        (WebHeaderCollection)context.Request.Headers,
                        await reader.ReadToEndAsync()
                    )
                );
                var (status, body) = _answers.TryDequeue(out var next) ? next : (404, "");
                if (status == Nothing)
                {
                    context.Response.ContentLength64 = 2;
                    context.Response.OutputStream.WriteByte(0);
                    context.Response.Abort();
                    continue;
                }
                context.Response.StatusCode = status;
                context.Response.Close(Encoding.UTF8.GetBytes(body), willBlock: false);
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException) { }
    }
}
