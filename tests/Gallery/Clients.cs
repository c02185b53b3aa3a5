using System.Collections.Concurrent;
using System.Xml.Linq;
using Kestrune.Content;

namespace Kestrune.Gallery;

/// <summary>Prepares clients whose views can be shown without a server.</summary>
public static class Clients
{
    private static readonly ConcurrentDictionary<BgLang, Dictionary<string, TextInfo>> Texts = [];

    /// <summary>Creates the layers of the screen and all hubs in an empty scene.</summary>
    /// <param name="createControllers">Creates the controllers; null for those of the whole game.</param>
    public static void Open(
        Scene scene,
        bool hasTexts = true,
        InitParams? settings = null,
        BgLang? lang = null,
        Action? createControllers = null
    )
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
        (createControllers ?? CreateGame)();
        if (hasTexts)
            Speak(lang ?? BgLang.English);
    }

    /// <summary>Creates the controllers of the whole game, as on a server with other players.</summary>
    private static void CreateGame()
    {
        Bg.C.CreateGameControllers();
        Bg.C.playWithFriends.isFeatureOpen = true;
    }

    private static void Speak(BgLang lang)
    {
        Bg.M.text.lang = lang;
        Bg.M.text.Speak(Texts.GetOrAdd(lang, unread => TextModel.Read(Compose(unread))));
    }

    /// <summary>The texts of a language, with English ones for those that it lacks.</summary>
    private static string Compose(BgLang lang)
    {
        var texts = Load(BgLang.English);
        if (lang != BgLang.English)
            texts.Add(Load(lang).Elements("key"));
        return texts.ToString();
    }

    private static XElement Load(BgLang lang) => TextMap.Load(lang.iso)!;
}
