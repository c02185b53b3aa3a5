namespace Kestrune.Stage;

/// <summary>
/// A sound with its name. Its samples are rendered when they are first needed, and again if they had to make room for others.
/// </summary>
public sealed class Sound
{
    private readonly Recipe _recipe;

    internal Sound(string name, Recipe recipe)
    {
        Name = name;
        _recipe = recipe;
    }

    public string Name { get; }

    /// <summary>The length of the sound in seconds.</summary>
    public double Length => _recipe.Length;

    /// <summary>Whether the end of the sound leads into its beginning without a break.</summary>
    public bool IsSeamless => _recipe.IsSeamless;

    /// <summary>
    /// The number of versions in which the sound is rendered, so that it doesn't become tiresome when it is heard often.
    /// </summary>
    public int Takes => _recipe.Takes;

    /// <summary>Whether another sound has the same recipe, even if its name differs.</summary>
    public bool SoundsLike(Sound other) => _recipe == other._recipe;

    /// <summary>Renders all versions of the sound (see <see cref="Takes"/>) on other threads.</summary>
    public Task Prepare() => Task.WhenAll(Enumerable.Range(0, Takes).Select(_recipe.Render));

    /// <summary>
    /// Renders one version of the sound. The same number, from 0 to below <see cref="Takes"/>, always gives the same version.
    /// </summary>
    public Task<Samples> Render(int take) => _recipe.Render(take);

    /// <summary>The version of the sound to play next: not the last one again if another is ready.</summary>
    public Task<Samples> Next() => _recipe.Next();
}
