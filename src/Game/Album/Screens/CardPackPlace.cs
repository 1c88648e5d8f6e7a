using Studio.Engine;

namespace Studio.Game;

/// <summary>Where a card of a pack comes to lie. One that the player has leaves its stars there.</summary>
public sealed class CardPackPlace : Component
{
    private const float PaleAlpha = 0.45f;
    private const float PaleSeconds = 0.3f;

    public AlbumCardUI Card = null!;

    public Particles Burst = null!;

    /// <summary>Lies on a card that the player has, with the stars that it brings instead.</summary>
    public CanvasGroup Known = null!;
    public TextLabel StarsLabel = null!;

    /// <summary>Lays a card face down, still unseen.</summary>
    public void Lay(AlbumCardComponent card, bool isNew)
    {
        Card.DisplayInPackOpen(card, isNew);
        Card.CardContainer.SetActive(false);
        Card.SceneObject.SetActive(true);
        StarsLabel.Text = $"+{card.StarsAmount}";
        Known.SceneObject.SetActive(false);
        SceneObject.SetActive(true);
    }

    /// <summary>The card grows pale and shows what it has turned into.</summary>
    public void GiveStars()
    {
        Card.CardContainer.GetOrAddComponent<CanvasGroup>().FadeTo(PaleAlpha, PaleSeconds);
        Known.SceneObject.SetActive(true);
        Known.Transform.SafeSetScale(0);
        Known.Transform.ScaleTo(1, PaleSeconds).Ease(Ease.OutBack);
    }
}
