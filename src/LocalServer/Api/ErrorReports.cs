using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Writes to the server's log what clients report of their failures.</summary>
internal sealed class ErrorReports(Action<string> log)
{
    /// <summary>How many characters of a long report's beginning are kept; they say what happened.</summary>
    private const int Beginning = 2000;

    /// <summary>How many characters of a long report's end are kept; they say what the client did last.</summary>
    private const int End = 10_000;

    public async Task TakeAsync(HttpContext context)
    {
        if (!context.Request.HasFormContentType)
            return;
        var report = (await context.Request.ReadFormAsync())["stack_trace"].ToString();
        log(report.Length > Beginning + End ? $"{report[..Beginning]}\n…\n{report[^End..]}" : report);
    }
}
