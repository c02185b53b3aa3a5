using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>What clients tell of their failures goes to the server's own log.</summary>
internal sealed class ErrorReports(Action<string> log)
{
    /// <summary>The beginning says what happened, and the end what the client did last.</summary>
    private const int Beginning = 2000;
    private const int End = 10_000;

    public async Task TakeAsync(HttpContext context)
    {
        if (!context.Request.HasFormContentType)
            return;
        var report = (await context.Request.ReadFormAsync())["stack_trace"].ToString();
        log(report.Length > Beginning + End ? $"{report[..Beginning]}\n…\n{report[^End..]}" : report);
    }
}
