namespace Kestrune.Client.Core;

/// <summary>The way to everything: models, views and controllers of the client that runs in the current scene.</summary>
public class Bg
{
    private BgModel? _M;
    private BgView? _V;
    private BgController? _C;
    private BgInitParams? _initParams;

    public static Bg instance => Scene.Current.Single(() => new Bg());

    public static BgModel M => instance._M!;

    public static BgView V => instance._V!;

    public static BgController C => instance._C!;

    public static BgConsts consts { get; } = new();

    public static BgInitParams initParams => instance._initParams!;

    public static void Init(BgInitParams initParams)
    {
        var bg = instance;
        if (bg._initParams != null)
            throw new InvalidOperationException("Double Bg Init attempt");
        bg._initParams = initParams;
        bg._M = new BgModel();
        bg._V = new BgView();
        bg._C = new BgController();
        bg._C.CreateGameControllers();
    }
}
