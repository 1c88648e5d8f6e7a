/*
 * Applies an offer's colors, sprites and texts to the parts of a dialog layout. SetPresentation
 * goes through the three lists separately and looks up the MapId of each part in the matching map
 * of the presentation. The layout therefore decides which keys are used, and keys without a part
 * have no effect.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The parts of a layout whose look can be customized by a limited-time offer.</summary>
public sealed class LTOPresentationComponents : Component
{
    private static readonly Logger _log = Logger.For<LTOPresentationComponents>();

    public List<ColorGraphic> Colors = [];
    public List<SpriteImage> Sprites = [];
    public List<Text> Texts = [];

    /// <summary>Applies the look of an offer. Parts that it doesn't define keep the look of the layout.</summary>
    public void SetPresentation(LTOPresentation? presentation)
    {
        foreach (var part in Colors)
        {
            // With a null presentation the lookup gives null, which is not true either, so the
            // part is skipped.
            if (presentation?.Colors.TryGetValue(part.MapId, out string? text) != true)
            {
                continue;
            }

            if (HexColor.TryRead(text, out var color))
            {
                part.Graphic.Color = color;
            }
            else
            {
                // The part keeps its color, and the loop goes on with the next one.
                _log.Error($"Failed to parse {text} for {part.MapId}");
            }
        }

        foreach (var part in Sprites)
        {
            if (presentation?.Sprites.TryGetValue(part.MapId, out string? path) == true)
            {
                // Not awaited, so the method can return before the sprite is set.
                UIUtils.SetSprite(part.Image, new AssetRef { Path = path }).WrapErrors();
            }
        }

        foreach (var part in Texts)
        {
            if (presentation?.Texts.TryGetValue(part.MapId, out var key) == true)
            {
                part.Label.SafeSetText(Loc.alize(key));
            }
        }
    }

    public sealed class ColorGraphic : ITemplateRecord
    {
        public string MapId = "";
        public Graphic Graphic = null!;
    }

    public sealed class SpriteImage : ITemplateRecord
    {
        public string MapId = "";
        public Picture Image = null!;
    }

    public sealed class Text : ITemplateRecord
    {
        public string MapId = "";
        public TextLabel Label = null!;
    }
}
