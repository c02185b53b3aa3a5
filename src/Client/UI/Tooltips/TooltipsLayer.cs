namespace Kestrune.Client.UI;

/// <summary>Where the explanations lie: under everything else on the layer of first steps.</summary>
public static class TooltipsLayer
{
    extension(BgView view)
    {
        /// <summary>Made when it is first needed.</summary>
        public TooltipsView tooltips => Scene.Current.Single(() => Create(view.welcomeLayer));
    }

    private static TooltipsView Create(Node layer)
    {
        var tooltips = TooltipsView.Create(layer);
        tooltips.Node.MoveToBack();
        return tooltips;
    }
}
