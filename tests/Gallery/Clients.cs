using Kestrune.Client.Core;
using Kestrune.Client.UI;
using Kestrune.Content;

namespace Kestrune.Gallery;

/// <summary>Clients that know no server, for looking at their views.</summary>
public static class Clients
{
    /// <summary>Makes the layers of the screen and all hubs in an empty scene, and speaks English.</summary>
    public static void Open(Scene scene, bool hasTexts = true, InitParams? settings = null)
    {
        scene.MakeCurrent();
        Client.Common.QuillmarLogger.WritesToConsole = false;
        var layers = ViewParams.Create(scene.Root);
        Bg.Create(
            new BgInitParams
            {
                controllersRoot = new Node("controllers", scene.Root),
                viewParams = layers,
                initParamsAsset = settings ?? new InitParams(),
            }
        );
        Bg.C.CreateGameControllers();
        if (!hasTexts)
            return;
        Bg.M.text.lang = BgLang.English;
        Bg.M.text.ParseLang(File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "textmap_en.xml")));
    }
}
