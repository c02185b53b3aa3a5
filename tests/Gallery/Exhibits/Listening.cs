/*
 * Lists the names in the sound book in ordinal order, one row each. A row's button plays its
 * sound, except that names ending in MUSIC start as music, or stop if they are what is playing.
 */
namespace Kestrune.Gallery;

/// <summary>The list of all sounds.</summary>
public static class Listening
{
    [Exhibit]
    public static void EverySound(Node screen)
    {
        var sounds = screen.Scene.System<Sounds>();
        var names = sounds.Book.Names.Order(StringComparer.Ordinal).ToList();
        var list = Views.Show("sounds", screen).Find<RecyclingList>()!;
        list.Bind = (row, i) =>
        {
            row.Find<Label>()!.Text = names[i];
            var button = row.Get<Button>()!;
            // Binding a row again has to replace its handler, or one click would also act on the
            // earlier name.
            button.OnClick.RemoveAll();
            button.OnClick.Add(() =>
            {
                if (!names[i].EndsWith("MUSIC", StringComparison.Ordinal))
                    sounds.Play(names[i]);
                else if (sounds.MusicName == names[i])
                    sounds.StopMusic();
                else
                    sounds.PlayMusic(names[i]);
            });
        };
        list.Reset(names.Count);
    }
}
