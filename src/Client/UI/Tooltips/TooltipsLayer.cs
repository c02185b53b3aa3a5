namespace Kestrune.Client.UI;

/// <summary>Makes the view with the game's explanations.</summary>
public static class TooltipsLayer
{
    extension(BgView view)
    {
        /// <summary>The view with the explanations of the game. It is made when it is first needed.</summary>
        public TooltipsView tooltips => Scene.Current.Single(() => TooltipsView.Create(view.welcomeLayer));
    }
}
