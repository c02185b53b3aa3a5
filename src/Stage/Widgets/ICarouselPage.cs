namespace Kestrune.Stage;

/// <summary>A component of a carousel's page that wants to know how far from the middle its page stands.</summary>
public interface ICarouselPage
{
    /// <summary>0 in the middle, 1 a page to the right of it, -1 to the left.</summary>
    void OnPageMove(float distance);
}
