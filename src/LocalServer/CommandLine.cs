/*
 * Turns the server's arguments into a ServerOptions, starting from defaults and replacing one
 * property for each option it meets. Parse takes the options from a queue, and the helper for each
 * kind of value takes what follows from the same queue, so the order of the options doesn't
 * matter. What can't be understood ends in a FormatException whose message names the option or the
 * trouble.
 */
using System.Globalization;
using System.Net;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>The command line options of the server when it runs on its own.</summary>
internal static class CommandLine
{
    /// <summary>
    /// The defaults in brackets are plain text and must be kept in step by hand. Parse sets those
    /// of the ports, the folder and the way of teaching; those of --listen and --client-id aren't
    /// set here but come from ServerOptions.
    /// </summary>
    public const string Help = """
        The game server of Kestrune Backgammon, with its content over HTTP.

          --port N          port of the game socket                [7400]
          --http-port N     port of the content and the services   [7401]
          --listen ADDRESS  who may connect: 0.0.0.0 is everyone   [127.0.0.1]
          --data DIR        where the accounts are kept            [a folder of this user]
          --seed N          makes dice and opponents repeatable
          --teach WAY       how newcomers learn the game                    [choice]
                            (onboarding, short, alternative, two-games; choice asks them, none lets them play)
          --sign-in ADDRESS an OpenID Connect provider with whose accounts players can sign in
          --client-id ID    the name under which it knows this game         [kestrune]
                            (a public client that comes back to http://127.0.0.1/, on any port)
          --debug           allows test commands, failing on purpose, and signing in with a stand-in
          --help            shows this
        """;

    /// <exception cref="FormatException">The message says what can't be understood.</exception>
    public static ServerOptions Parse(string[] args)
    {
        // Properties that aren't named here keep the defaults of ServerOptions.
        var options = new ServerOptions
        {
            DataFolder = DefaultFolder(),
            Port = 7400,
            HttpPort = 7401,
            Newcomers = Teaching.Choice,
        };
        // The loop has no step of its own, since each pass removes what it uses: with "--port 7500
        // --debug", the first pass takes two entries and the second takes one. If an option is
        // repeated, the last one counts.
        for (var rest = new Queue<string>(args); rest.TryDequeue(out var option); )
            options = option switch
            {
                "--port" => options with { Port = Port(option, rest) },
                "--http-port" => options with { HttpPort = Port(option, rest) },
                "--listen" => options with { Address = IPAddress.Parse(Value(option, rest)) },
                "--data" => options with { DataFolder = Value(option, rest) },
                "--seed" => options with { Seed = Number(option, rest) },
                "--teach" => options with { Newcomers = Way(option, rest) },
                "--sign-in" => options with { SignIn = Address(option, rest) },
                "--client-id" => options with { ClientId = Value(option, rest) },
                "--debug" => options with { Debug = true },
                _ => throw new FormatException($"There is no option {option}."),
            };
        return options;
    }

    /// <summary>
    /// Takes the next argument whatever it looks like, even if it begins with dashes. A missing
    /// value and an empty one are refused alike.
    /// </summary>
    private static string Value(string option, Queue<string> rest) =>
        rest.TryDequeue(out var value) && value != "" ? value : throw new FormatException($"{option} needs a value.");

    /// <summary>
    /// A number too large for an int fails just as letters do. The invariant culture keeps the
    /// machine's language settings from changing how a sign is read.
    /// </summary>
    private static int Number(string option, Queue<string> rest) =>
        int.TryParse(Value(option, rest), CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"{option} needs a number.");

    /// <summary>
    /// Dashes are dropped and case is ignored, so "two-games" is looked up as "twogames". TryParse
    /// also accepts digits for values that the enum lacks, which is why IsDefined has to follow.
    /// </summary>
    private static Teaching Way(string option, Queue<string> rest) =>
        Enum.TryParse<Teaching>(Value(option, rest).Replace("-", ""), ignoreCase: true, out var way)
        && Enum.IsDefined(way)
            ? way
            : throw new FormatException($"{option} needs one of the ways that --help names.");

    /// <summary>
    /// Both ends of the range are allowed: 0 and 65535 pass, -1 and 65536 don't.
    /// </summary>
    private static int Port(string option, Queue<string> rest) =>
        Number(option, rest) is >= IPEndPoint.MinPort and <= IPEndPoint.MaxPort and var port
            ? port
            : throw new FormatException($"{option} needs a number up to {IPEndPoint.MaxPort}.");

    /// <summary>
    /// Plain http is accepted only for this machine itself, such as localhost; any other host needs
    /// https. The check of the scheme also turns away absolute addresses of other kinds, such as
    /// file paths.
    /// </summary>
    private static Uri Address(string option, Queue<string> rest) =>
        Uri.TryCreate(Value(option, rest), UriKind.Absolute, out var address)
        && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback))
            ? address
            : throw new FormatException($"{option} needs an address that begins with https://.");

    /// <summary>
    /// Not the folder in which the game keeps its own server's accounts: a friend's unfinished game would otherwise go on there, where
    /// the friend can't connect.
    /// </summary>
    private static string DefaultFolder() =>
        Path.Combine(
            // A new user's folder may not be there yet.
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "Kestrune Backgammon",
            "server for friends"
        );
}
