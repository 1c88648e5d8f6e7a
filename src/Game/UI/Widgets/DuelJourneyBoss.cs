using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The portrait of a boss, known or still to be met.</summary>
public sealed class DuelJourneyBoss : Component
{
    public Sprite? characterSprite;
    public Sprite? bkgSprite;
    public SKColor frameColor = SKColors.White;
    public List<Picture> characterImages = [];
    public List<Picture> bkgImages = [];
    public List<Graphic> frameImages = [];
    public StateSwitch? stateSwitch;
    public List<TextLabel> statsDefeatText = [];

    /// <param name="stats">Shows also how often the boss was defeated.</param>
    /// <param name="unknown">The player has not met the boss yet.</param>
    public void Setup(bool stats, bool unknown)
    {
        SetCharacter();
        stateSwitch.SafeSetState((unknown ? "unknown" : "normal") + (stats ? "_stats" : ""));
    }

    public void SetCharacter()
    {
        characterImages.SafeSetSprite(characterSprite);
        bkgImages.SafeSetSprite(bkgSprite);
        frameImages.SafeSetColor(frameColor);
    }

    public void SetDefeatCount(int count) => statsDefeatText.SafeSetText(StringUtils.FormatNumber(count));

    /// <summary>Takes over another look, which shows with the next <see cref="SetCharacter"/>.</summary>
    public void SetFromEditor(Sprite? character, Sprite? background, SKColor color) =>
        (characterSprite, bkgSprite, frameColor) = (character, background, color);
}
