namespace Kestrune.Desktop;

/// <summary>The options from the program's command line.</summary>
internal sealed record Options
{
    /// <summary>The option that runs only a server for several players. The other options are then the server's.</summary>
    public const string Serve = "--serve";

    public const string Help = """
        Kestrune Backgammon

          --http ADDRESS    plays on another server, such as http://192.168.0.7:7401/
          --serve           runs a server for friends instead, whose own options follow:
                            --serve --listen 0.0.0.0 lets them connect, --serve --help lists all
          --web             plays over the port of web pages, where a network lets nothing else through
          --data DIR        where the account and the settings are kept   [a folder of this user]
          --debug           for developers: cheats (F2, F3), the log, and a server that allows them
          --level N         the same as another player, who knows the game and begins at level N
          --day SECONDS     the same with short days: a season of the leagues has 25
          --help            shows this

        Two players on one machine take two folders.
        """;

    /// <summary>The address of the server to use; null starts a server of the program's own.</summary>
    public Uri? Server { get; init; }

    /// <summary>Whether the client talks to the game server through a web socket, as web pages do.</summary>
    public bool IsOverWeb { get; init; }

    public string? DataFolder { get; init; }

    public bool IsDebug { get; init; }

    /// <summary>The level at which new players start. With null, they start at level 1 and can learn the game.</summary>
    public int? Level { get; init; }

    /// <summary>The length of a day in the leagues and the gift calendar, which developers may shorten.</summary>
    public TimeSpan Day { get; init; } = TimeSpan.FromDays(1);

    /// <summary>The link that opened the program; empty when there was none.</summary>
    public string Link { get; init; } = "";

    /// <exception cref="FormatException">An option can't be understood; the message says which.</exception>
    public static Options Parse(string[] args)
    {
        var options = new Options();
        for (var rest = new Queue<string>(args); rest.TryDequeue(out var word); )
            options = word switch
            {
                "--http" => options with { Server = Address(Value(word, rest)) },
                "--web" => options with { IsOverWeb = true },
                "--data" => options with { DataFolder = Path.GetFullPath(Value(word, rest)) },
                "--debug" => options with { IsDebug = true },
                "--level" => options with { IsDebug = true, Level = Number(word, rest) },
                "--day" => options with { IsDebug = true, Day = TimeSpan.FromSeconds(Number(word, rest)) },
                _ when word.Contains("://") => options with { Link = word },
                _ => throw new FormatException($"There is no option {word}."),
            };
        return options;
    }

    private static string Value(string option, Queue<string> rest) =>
        rest.TryDequeue(out var value) && value != "" ? value : throw new FormatException($"{option} needs a value.");

    private static int Number(string option, Queue<string> rest) =>
        int.TryParse(Value(option, rest), out var number) && number is > 0 and < 1000
            ? number
            : throw new FormatException($"{option} needs a number from 1 to 999.");

    private static Uri Address(string text)
    {
        var isAddress = Uri.TryCreate(text.TrimEnd('/') + "/", UriKind.Absolute, out var address);
        return isAddress && (address!.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps)
            ? address
            : throw new FormatException($"{text} is no address like http://192.168.0.7:7401/.");
    }
}
