namespace Kestrune.Stage;

/// <summary>A sound under its name. It is rendered when it is first wanted, and kept.</summary>
public sealed class Sound
{
    private readonly Recipe _recipe;

    internal Sound(string name, Recipe recipe)
    {
        Name = name;
        _recipe = recipe;
    }

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public double Length => _recipe.Length;

    /// <summary>True when its end runs on into its beginning.</summary>
    public bool IsSeamless => _recipe.IsSeamless;

    /// <summary>How many different takes there are, so that what is heard often doesn't tire.</summary>
    public int Takes => _recipe.Takes;

    /// <summary>Whether it is the same sound, maybe under another name.</summary>
    public bool SoundsLike(Sound other) => _recipe == other._recipe;

    /// <summary>Renders all takes on other threads.</summary>
    public Task Prepare() => Task.WhenAll(Enumerable.Range(0, Takes).Select(_recipe.Render));

    /// <summary>One take, always the same under the same number.</summary>
    public Task<Samples> Render(int take) => _recipe.Render(take);

    /// <summary>Another take than the last time, of those that are ready.</summary>
    public Task<Samples> Next() => _recipe.Next();
}
