using Kestrune.Gallery;

const string Help = """
    [NAME]               shows the views in a window, this one first; Left and Right leaf, F1 lists, F5 starts anew
    --host [DIR]         plays bingo, dice board, picker and race over HTTP in a window without the game; its player and its server's
                         data lie in the folder, where the game finds them with --data DIR
    --write DIR [NAME…]  writes their pictures into a folder; de, ar… or 960x540… among the names
                         hang them in that language or size; 0.2s 0.4s… writes what moves at those moments;
                         rich shows the long sums of a player of level 85
    --check [NAME…]      lists texts in them that are cut, tiny, covered or run into something, and buttons that overlap or can't be clicked
    """;

try
{
    switch (args)
    {
        case ["--write", var folder, .. var names]:
            return Writing.Run(folder, names);
        case ["--check", .. var names]:
            return Writing.Check(names);
        case ["--host"] or ["--host", _]:
            HostWindow.Run(args.ElementAtOrDefault(1));
            return 0;
        case []:
        case [var name] when Exhibit.Find(name) != null:
            new Walk(args.FirstOrDefault()).Run();
            return 0;
        case [['-', ..], ..]:
            Console.WriteLine(Help);
            return args[0] == "--help" ? 0 : 2;
        default:
            Console.Error.WriteLine($"There is no view named {string.Join(' ', args)}.");
            return 1;
    }
}
catch (Exception error) when (Trouble.Explain(error) is { } sentence)
{
    Console.Error.WriteLine(sentence);
    return 1;
}
