namespace Kestrune.Client.UI;

/// <summary>Makes the view with the game's explanations, below everything else on its layer.</summary>
public static class TooltipsLayer
{
    extension(BgView view)
    {
        /// <summary>The view with the explanations of the game. It is made when it is first needed.</summary>
        public TooltipsView tooltips => Scene.Current.Single(() => Create(view.welcomeLayer));
    }

    private static TooltipsView Create(Node layer)
    {
        var tooltips = TooltipsView.Create(layer);
        tooltips.Node.MoveToBack();
        return tooltips;
    }
}
