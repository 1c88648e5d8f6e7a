using Studio.Engine;

namespace Studio.Game;

/// <summary>The place of a card from a pack. A duplicate leaves its stars there.</summary>
public sealed class CardPackPlace : Component
{
    private const float PaleAlpha = 0.45f;
    private const float PaleSeconds = 0.3f;

    public AlbumCardUI Card = null!;

    public Particles Burst = null!;

    /// <summary>Covers a duplicate and shows the stars that replace it.</summary>
    public CanvasGroup Known = null!;
    public TextLabel StarsLabel = null!;

    /// <summary>Places a card face down, still invisible.</summary>
    public void Lay(AlbumCardComponent card, bool isNew)
    {
        Card.DisplayInPackOpen(card, isNew);
        Card.CardContainer.SetActive(false);
        Card.SceneObject.SetActive(true);
        StarsLabel.Text = $"+{card.StarsAmount}";
        Known.SceneObject.SetActive(false);
        SceneObject.SetActive(true);
    }

    /// <summary>Fades the card and shows the stars that replace it.</summary>
    public void GiveStars()
    {
        Card.CardContainer.GetOrAddComponent<CanvasGroup>().FadeTo(PaleAlpha, PaleSeconds);
        Known.SceneObject.SetActive(true);
        Known.Transform.SafeSetScale(0);
        Known.Transform.ScaleTo(1, PaleSeconds).Ease(Ease.OutBack);
    }
}
