namespace Kestrune.Client.UI;

/// <summary>Makes views of their templates. While one loads, the whole screen may wait behind a turning wheel.</summary>
public static class BgViewFactory
{
    /// <summary>Resolves with the view once its initialiser has ended. A view whose initialiser fails is removed.</summary>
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

    /// <summary>The same for the view of a message, which may bring along what the view wears.</summary>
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

    /// <summary>Loads the template and makes nothing of it yet.</summary>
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
