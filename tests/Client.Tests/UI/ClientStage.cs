using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>
/// A client without a window and without a server: all hubs, the layers of the screen and, if wanted, English texts.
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

    /// <summary>The errors that were reported so far.</summary>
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

    /// <summary>Writes a picture of the current frame, if the environment variable PICTURES names a folder.</summary>
    public void Save(string name)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") is not { Length: > 0 } folder)
            return;
        // A node that has just stopped moving is drawn sharply only from the second picture on.
        Stage.Draw().Dispose();
        Stage.Save(Path.Combine(folder, name + ".png"));
    }

    public void Dispose() => Stage.Dispose();
}
