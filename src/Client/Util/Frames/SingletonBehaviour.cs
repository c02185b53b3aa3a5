namespace Kestrune.Client.Util;

/// <summary>
/// A component that exists only once in a scene, and is created when it is first needed. Any further instance removes itself.
/// </summary>
public abstract class SingletonBehaviour<T> : Component
    where T : SingletonBehaviour<T>, new()
{
    public static T instance => Scene.Current.Single(FindOrCreate);

    protected override void OnCreate()
    {
        if (Scene.Single<T>() is { } other && other != this)
            Node.Destroy();
        else
            Scene.SetSingle((T)this);
    }

    protected override void OnDestroy()
    {
        if (Scene.Single<T>() == this)
            Scene.SetSingle<T>(null);
    }

    private static T FindOrCreate()
    {
        var root = Scene.Current.Root;
        return root.Find<T>(includeInactive: true) ?? new Node($"(singleton) {typeof(T).FullName}", root).Add<T>();
    }
}
