using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>
/// A client without a window and without a server: all hubs, the layers of the screen and the English texts. With the
/// environment variable PICTURES set to a folder, scenes leave their pictures there.
/// </summary>
public sealed class ClientStage : IDisposable
{
    public ClientStage(bool hasTexts = true, InitParams? settings = null, int width = 1280, int height = 720)
    {
        Stage = new Headless(width, height);
        Stage.Scene.Failed += problem => Problems.Add(problem.ToString());
        Clients.Open(Stage.Scene, hasTexts, settings);
        Run();
    }

    /// <summary>What went wrong in callbacks.</summary>
    public List<string> Problems { get; } = [];

    public Headless Stage { get; }

    public Pointer Pointer => Stage.Scene.System<Pointer>();

    public void Run(double seconds = 0) => Stage.Run(seconds);

    public void Click(Node node)
    {
        Pointer.Press(node.WorldCenter);
        Run();
        Pointer.Release(node.WorldCenter);
        Run();
    }

    /// <summary>Writes what is seen now, if anybody wants pictures.</summary>
    public void Save(string name)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") is not { Length: > 0 } folder)
            return;
        // What has just come to rest is sharp from the second picture on.
        Stage.Draw().Dispose();
        Stage.Save(Path.Combine(folder, name + ".png"));
    }

    public void Dispose() => Stage.Dispose();
}
