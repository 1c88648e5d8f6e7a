/*
 * Sets the text, colour, alpha, fill and pictures of UI objects that may be null or no longer
 * exist; for such a target the call does nothing. The overloads for single objects make that
 * check, and the overloads for sequences pass every item to them, so one missing item doesn't keep
 * the others from being set. Pictures given by a path or asset are loaded by tasks: the icon
 * setters return theirs so that callers can await it, while the other setters start the load and
 * leave errors to WrapErrors.
 */
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

public static partial class SafeSetExtensions
{
    public static void SafeSetText(this Label? self, string? text)
    {
        if (self.Exists())
        {
            // Null clears the label instead of leaving the old text in place.
            self.Text = text ?? "";
        }
    }

    public static void SafeSetText(this IEnumerable<Label?> all, string? text) => Each(all, item => item.SafeSetText(text));

    /// <param name="substitutions">Pairs of placeholder names and their values.</param>
    public static void SafeSetText(this Label? self, LocalizationSheet sheet, string key, params string[] substitutions)
    {
        if (self.Exists())
        {
            self.Text = Loc.alize(sheet, key, substitutions);
        }
    }

    /// <summary>
    /// The text is looked up once, before any label is checked, and all labels get the same string.
    /// The overload for one label does the lookup only if the label exists.
    /// </summary>
    public static void SafeSetText(this IEnumerable<Label?> all, LocalizationSheet sheet, string key, params string[] substitutions) =>
        all.SafeSetText(Loc.alize(sheet, key, substitutions));

    /// <summary>Sets the colour of a text or picture, or the face colour of a panel.</summary>
    public static void SafeSetColor(this Graphic? self, SKColor color)
    {
        if (!self.Exists())
        {
            return;
        }

        if (self is Panel panel)
        {
            // A panel takes its face colour from its style, so the changed style has to be
            // assigned back. This case is tested first because a panel is also a Graphic.
            panel.Style = panel.Style.WithFace(color);
        }
        else
        {
            self.Color = color;
        }
    }

    public static void SafeSetColor(this IEnumerable<Graphic?> all, SKColor color) => Each(all, item => item.SafeSetColor(color));

    /// <summary>Does nothing if the content specifies no colour.</summary>
    public static void SafeSetColor(this Graphic? self, ProtoColor? color)
    {
        if (color is not null)
        {
            self.SafeSetColor(color.ToColor());
        }
    }

    public static void SafeSetColor(this IEnumerable<Graphic?> all, ProtoColor? color) => Each(all, item => item.SafeSetColor(color));

    /// <summary>
    /// The compiler picks the overload by the declared type: a variable declared as Graphic changes
    /// its own alpha, but one declared as Component changes the CanvasGroup on its object.
    /// </summary>
    public static void SafeSetAlpha(this Graphic? self, float alpha)
    {
        if (self.Exists())
        {
            self.Alpha = alpha;
        }
    }

    public static void SafeSetAlpha(this CanvasGroup? self, float alpha)
    {
        if (self.Exists())
        {
            self.Alpha = alpha;
        }
    }

    /// <summary>Sets the alpha of the component's object, if it has a <see cref="CanvasGroup"/>.</summary>
    public static void SafeSetAlpha(this Component? self, float alpha) => self.Live()?.GetComponent<CanvasGroup>().SafeSetAlpha(alpha);

    public static void SafeSetFill(this Picture? self, float fill)
    {
        if (self.Exists())
        {
            self.Fill = fill;
        }
    }

    public static void SafeSetFill(this Panel? self, float fill)
    {
        if (self.Exists())
        {
            self.Fill = fill;
        }
    }

    public static void SafeSetSprite(this Picture? self, Sprite? sprite)
    {
        if (self.Exists())
        {
            self.Sprite = sprite;
        }
    }

    public static void SafeSetSprite(this IEnumerable<Picture?> all, Sprite? sprite) => Each(all, item => item.SafeSetSprite(sprite));

    public static void SafeSetSprite(this Picture? self, string path)
    {
        if (self.Exists())
        {
            // The load isn't awaited, so the picture may still be unchanged when this method
            // returns.
            UIUtils.SetSprite(self, path).WrapErrors();
        }
    }

    public static void SafeSetSprite(this IEnumerable<Picture?> all, string path) => Each(all, item => item.SafeSetSprite(path));

    /// <summary>Shows the picture of a layout.</summary>
    public static void SafeSetSpriteFromPrefab(this Picture? self, string path)
    {
        if (self.Exists())
        {
            UIUtils.SetSpriteFromPrefab(self, path).WrapErrors();
        }
    }

    public static void SafeSetTexture(this Picture? self, Sprite? texture) => self.SafeSetSprite(texture);

    public static void SafeAddChildSprite(this RectTransform? self, AssetRef? asset)
    {
        // Comparing with true is needed because the expression is null if the transform is null;
        // that counts as not existing.
        if (self?.SceneObject.Exists() == true)
        {
            ServiceLocator.UI.SetImage(self, asset).WrapErrors();
        }
    }

    /// <summary>
    /// A missing picture gives a completed task rather than null, so callers can await the result
    /// or pass it to Task.WhenAll without a check.
    /// </summary>
    public static Task SafeSetIcon(this Picture? self, int etid) => self.Exists() ? ServiceLocator.UI.SetIcon(self, etid) : Task.CompletedTask;

    public static Task SafeSetIcon(this Picture? self, Grant grant) => self.Exists() ? ServiceLocator.UI.SetIcon(self, grant) : Task.CompletedTask;

    public static Task SafeSetIcon(this Picture? self, AssetRef? asset) => self.Exists() ? ServiceLocator.UI.SetIcon(self, asset) : Task.CompletedTask;

    /// <summary>Completes when all icons have been loaded.</summary>
    public static Task SafeSetIcon(this IEnumerable<Picture?> all, int etid) => Task.WhenAll(all.Select(item => item.SafeSetIcon(etid)));

    /// <summary>Converts a colour from the content, whose components range from 0 to 255.</summary>
    public static SKColor ToColor(this ProtoColor color) => new(Part(color.R), Part(color.G), Part(color.B), Part(color.A));

    /// <summary>
    /// Clamps before the cast, because a plain cast would wrap around: 300 becomes 255 here instead
    /// of 44, and -1 becomes 0 instead of 255.
    /// </summary>
    private static byte Part(int value) => (byte)Math.Clamp(value, 0, 255);
}
