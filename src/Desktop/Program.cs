using Kestrune.Desktop;
using Kestrune.Stage;

Terminal.Join();
if (SystemLibraries.MissingAtStart() is { } missing)
    return Fail(missing);
if (args.Contains(Options.Serve))
    return await Kestrune.LocalServer.ServerProgram.RunAsync([.. args.Where(word => word != Options.Serve)]);
if (args.Contains("--help"))
{
    Console.WriteLine(Options.Help);
    return 0;
}

try
{
    new Game(Options.Parse(args)).Run();
    return 0;
}
catch (FormatException error)
{
    Console.Error.WriteLine($"{error.Message} --help lists the options.");
    return 2;
}
catch (Exception error) when (Trouble.Explain(error) is { } sentence)
{
    return Fail(sentence);
}

static int Fail(string sentence)
{
    Console.Error.WriteLine(sentence);
    Trouble.Show(Game.Name, sentence);
    return 1;
}
