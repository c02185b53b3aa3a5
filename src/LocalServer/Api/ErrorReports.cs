using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Writes the failures that clients report to the server's log.</summary>
internal sealed class ErrorReports(Action<string> log)
{
    /// <summary>
    /// How many characters of a long report are kept from its beginning, which says what happened; its end says what the client
    /// did last.
    /// </summary>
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
