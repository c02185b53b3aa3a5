/*
 * Raises one shared counter before an answer runs and lowers it in a finally block, so an answer
 * that throws doesn't leave IsAny true.
 */
using Microsoft.AspNetCore.Http;

namespace Kestrune.LocalServer;

/// <summary>Counts the requests that are being answered.</summary>
internal sealed class Workload
{
    private int _answers;

    public bool IsAny => Volatile.Read(ref _answers) > 0;

    public void Count(Action answer)
    {
        Interlocked.Increment(ref _answers);
        try
        {
            answer();
        }
        finally
        {
            Interlocked.Decrement(ref _answers);
        }
    }

    public async Task CountAsync(HttpContext context, RequestDelegate answer)
    {
        // Counts until the awaited task ends, not just until the delegate returns it.
        Interlocked.Increment(ref _answers);
        try
        {
            await answer(context);
        }
        finally
        {
            Interlocked.Decrement(ref _answers);
        }
    }
}
