namespace Kestrune.Stage;

/// <summary>A sound with its name. It is rendered when it is needed, and kept until the memory for sounds is full.</summary>
public sealed class Sound
{
    private readonly Recipe _recipe;

    internal Sound(string name, Recipe recipe)
    {
        Name = name;
        _recipe = recipe;
    }

    public string Name { get; }

    /// <summary>The length in seconds.</summary>
    public double Length => _recipe.Length;

    /// <summary>Whether the end of the sound leads into its beginning without a break.</summary>
    public bool IsSeamless => _recipe.IsSeamless;

    /// <summary>The number of different renderings, so that a sound that is heard often doesn't become tiresome.</summary>
    public int Takes => _recipe.Takes;

    /// <summary>Whether another sound has the same recipe, even if its name differs.</summary>
    public bool SoundsLike(Sound other) => _recipe == other._recipe;

    /// <summary>Renders all takes on other threads.</summary>
    public Task Prepare() => Task.WhenAll(Enumerable.Range(0, Takes).Select(_recipe.Render));

    /// <summary>Renders one take; the same number always gives the same take.</summary>
    public Task<Samples> Render(int take) => _recipe.Render(take);

    /// <summary>A take that differs from the previous one, if another is ready.</summary>
    public Task<Samples> Next() => _recipe.Next();
}
