namespace Kestrune.Client.UI;

/// <summary>Makes views from their templates. While one loads, a waiting sign can cover the screen.</summary>
public static class BgViewFactory
{
    /// <summary>
    /// Makes a view, and resolves with it when the initialiser is done. If the initialiser fails, the view is destroyed.
    /// </summary>
    public static IPromise<T> CreateAsync<T>(
        SceneObjectRef template,
        Func<T, IPromise>? initialiser,
        bool showPreloader,
        Node? parent = null
    )
        where T : Component =>
        Behind(
            showPreloader,
            () =>
                template
                    .Load()
                    .Then(_ =>
                    {
                        var view = template.Instantiate<T>(parent);
                        return Initialise(view, initialiser).Then(() => view);
                    })
        );

    public static IPromise<T> CreateAsync<T>(
        SceneObjectRef template,
        Action<T>? initialiser,
        bool showPreloader,
        Node? parent = null
    )
        where T : Component =>
        CreateAsync<T>(
            template,
            view =>
            {
                initialiser?.Invoke(view);
                return Promise.Resolved();
            },
            showPreloader,
            parent
        );

    /// <summary>Makes the view of a message from the message service, with the skin that the message may bring.</summary>
    public static IPromise<T> CreateAsync<T>(
        SceneObjectRef template,
        IMSInteractionZone iZone,
        Action<T>? initialiser = null
    )
        where T : Component
    {
        var preloader = Bg.V.preloaderBase;
        return BgIMSController
            .LoadIZoneSkin(iZone)
            .Then(skin =>
            {
                if (skin == null)
                    preloader.Show();
                return CreateAsync<T>(template, Dress, showPreloader: false);

                void Dress(T view)
                {
                    if (skin != null)
                    {
                        (view as IFeatureSkinReceiver)?.SetSkin(skin);
                        ImageUtils.PopulateDynamicImages(view.Node, skin.sprites);
                    }
                    initialiser?.Invoke(view);
                }
            })
            .Finally(preloader.Hide);
    }

    /// <summary>Loads a template without making a view.</summary>
    public static IPromise<Template> LoadAsync(SceneObjectRef template, bool showPreloader) =>
        Behind(showPreloader, () => template.Load());

    private static IPromise Initialise<T>(T view, Func<T, IPromise>? initialiser)
        where T : Component =>
        Promise
            .Resolved()
            .Then(() => initialiser?.Invoke(view) ?? Promise.Resolved())
            .Catch(error =>
            {
                view.Node.Destroy();
                return Promise.Rejected(error);
            });

    private static IPromise<T> Behind<T>(bool showPreloader, Func<IPromise<T>> step)
    {
        if (!showPreloader)
            return step();
        var preloader = Bg.V.preloader;
        preloader.Show(Preloader.DisplayConfig.Waiting);
        return step().Finally(preloader.Hide);
    }
}
