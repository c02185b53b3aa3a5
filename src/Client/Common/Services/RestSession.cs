/*
 * Supplies the token and salt afresh at each use, but the timeouts only as starting values that
 * each client copies when constructed.
 */
namespace Kestrune.Client.Common;

/// <summary>The state that all <see cref="QuillmarRestClient"/>s in a scene share.</summary>
internal sealed class RestSession
{
    public string? LoginToken { get; set; }

    public string SigningSalt { get; set; } = "";

    public int defaultTimeoutSeconds { get; set; } = 30;

    public int defaultShortTimeoutSeconds { get; set; } = 5;

    /// <summary>
    /// Setting the two defaults alone doesn't reach existing clients; raising this with the new
    /// pair does, until they are disposed.
    /// </summary>
    public Signal<(int Default, int Short)> OnGlobalTimeoutChange { get; } = new();

    public static RestSession Current => Scene.Current.Single(() => new RestSession());
}
