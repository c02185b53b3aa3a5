using Kestrune.Client.Core;
using Kestrune.Client.UI;
using Kestrune.Content;

namespace Kestrune.Client.Tests;

/// <summary>
/// A client without a window and without a server: all hubs, the layers of the screen and the English texts. With the
/// environment variable PICTURES set to a folder, scenes leave their pictures there.
/// </summary>
public sealed class ClientStage : IDisposable
{
    private readonly Headless _stage = new();

    public ClientStage(bool hasTexts = true)
    {
        _stage.Scene.Failed += problem => Problems.Add(problem.ToString());
        QuillmarLogger.WritesToConsole = false;
        var layers = ViewParams.Create(_stage.Root);
        Bg.Create(new BgInitParams { controllersRoot = new Node("controllers", _stage.Root), viewParams = layers });
        Bg.C.CreateGameControllers();
        if (hasTexts)
            Speak(BgLang.English);
        Run();
    }

    /// <summary>What went wrong in callbacks.</summary>
    public List<string> Problems { get; } = [];

    public Headless Stage => _stage;

    public Pointer Pointer => _stage.Scene.System<Pointer>();

    public void Run(double seconds = 0) => _stage.Run(seconds);

    public void Click(Node node)
    {
        Pointer.Press(node.WorldCenter);
        Run();
        Pointer.Release(node.WorldCenter);
        Run();
    }

    public static void Speak(BgLang lang)
    {
        Bg.M.text.lang = lang;
        Bg.M.text.ParseLang(File.ReadAllText(Path.Combine(ContentFolder.Path, $"texts/textmap_{lang.iso}.xml")));
    }

    /// <summary>Writes what is seen now, if anybody wants pictures.</summary>
    public void Save(string name)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") is { Length: > 0 } folder)
            _stage.Save(Path.Combine(folder, name + ".png"));
    }

    public void Dispose() => _stage.Dispose();
}
