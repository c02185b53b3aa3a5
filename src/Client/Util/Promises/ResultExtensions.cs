/*
 * Turns a finished Result into an already settled promise, so that it can be chained.
 */
namespace Kestrune.Client.Util;

/// <summary>Converts results to settled promises.</summary>
public static class ResultExtensions
{
    /// <summary>
    /// Result.Failure accepts null, so a failure without an error is rejected with an empty
    /// RejectedException.
    /// </summary>
    public static IPromise ToPromise(this Result result) =>
        result.isSuccess ? Promise.Resolved() : Promise.Rejected(result.error ?? new RejectedException());

    public static IPromise<T> ToPromise<T>(this Result<T> result) =>
        result.isSuccess
            ? Promise.Resolved(result.value!)
            : Promise.Rejected<T>(result.error ?? new RejectedException());
}
