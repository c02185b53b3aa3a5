using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>Loads from the content server the boards and dice that are newer than this version of the client.</summary>
public sealed class LaterSkins
{
    /// <summary>The seconds after which loading a skin counts as failed.</summary>
    private const float LoadTimeout = 6;

    private readonly Dictionary<int, BoardLook> _boards = [];
    private readonly Dictionary<int, Die> _dice = [];

    public static LaterSkins Current => Scene.Current.Single(() => new LaterSkins());

    /// <summary>The look of a board that is newer than this client; null before it is loaded.</summary>
    public BoardLook? FindBoard(int id) => _boards.GetValueOrDefault(id);

    /// <summary>The material of dice that are newer than this client; null before it is loaded.</summary>
    public Die? FindDie(int id) => _dice.GetValueOrDefault(id);

    public async IPromise<BoardLook> LoadBoard(int id)
    {
        var package = await Load(Bg.C.dynamicAssets.ResolveBoardAtlasBundlePath(id, Bg.V.aspectRatio));
        return _boards[id] = package.Value<BoardLook>($"board_{id}");
    }

    /// <returns>The view of these dice.</returns>
    public async IPromise<Template> LoadDice(int id)
    {
        var name = $"coloreddice_{id}";
        var package = await Load(Bg.C.dynamicAssets.ResolveRollDiceBundlePath(id));
        _dice[id] = package.Value<Die>(name);
        return package.Template(name) ?? throw new ContentException(name, 0, "dice no ColoredDiceView was found");
    }

    private static IPromise<Package> Load(string path) =>
        Bg
            .C.assetBundles.remoteAssetManager.LoadAssetBundle(path)
            .SetTimeout(LoadTimeout)
            .Then(found => found.AssetBundle ?? throw new FileNotFoundException(found.ErrorMessage));
}
