/*
 * Draws a moving highlight over an object by means of a child node that fills it. Show creates
 * that node when Of finds none, then sets its Progress, from which Draw works out where the
 * gradient lies. ClipPose writes through Show and reads through Of, so an object without a band
 * counts as progress 0.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>A slanted band of light that crosses an object from left to right.</summary>
public sealed class Shine : Graphic
{
    private const string Name = "Shine";
    /// <summary>
    /// Both ends are transparent, because the Clamp mode in Draw extends the end colours over the
    /// rest of the object.
    /// </summary>
    private static readonly SKColor[] Light = [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(150), SKColors.White.WithAlpha(0)];
    private float _progress;

    public Shine() => IsTouchable = false;

    /// <summary>The position of the band. At 0 and 1 it is out of sight.</summary>
    public float Progress { get => _progress; set => Change(ref _progress, value); }

    /// <summary>Shows the light on an object, which gets its own band on first use.</summary>
    public static void Show(SceneObject owner, float progress)
    {
        var shine = Of(owner);
        if (shine is null)
        {
            var node = new SceneObject(Name, owner.Scene);
            node.AddComponent(new LayoutItem { IsIgnored = true });
            node.SetParent(owner);
            node.Transform.Stretch();
            shine = node.AddComponent<Shine>();
        }

        shine.Progress = progress;
    }

    internal static Shine? Of(SceneObject owner)
    {
        foreach (var child in owner.Children)
        {
            // The name alone isn't enough: a layout's own child may be called the same without
            // having this component.
            if (child.Name == Name && child.GetComponent<Shine>() is { } shine)
            {
                return shine;
            }
        }

        return null;
    }

    protected internal override void Draw(in DrawContext context)
    {
        if (_progress is <= 0 or >= 1)
        {
            return;
        }

        var size = context.Size;
        float band = MathF.Min(size.Width * 0.5f, size.Height);
        float slant = size.Height * 0.4f;
        // The slant is added because the band leans, its lower end lying further left by 0.4 of
        // the height. For 200 by 100, band is 100 and slant 40, so left runs from -140 to 240; the
        // far corner lies at 200 + 40, so the band has just left it at 1.
        float left = -band - slant + _progress * (size.Width + band + 2 * slant);
        using var shader = SKShader.CreateLinearGradient(new SKPoint(left, 0), new SKPoint(left + band, band * 0.4f), Light, SKShaderTileMode.Clamp);
        // The paint's alpha scales the gradient's, so the band fades together with its object.
        using var paint = new SKPaint { Shader = shader, Color = SKColors.White.WithAlpha((byte)(255 * context.Alpha)) };
        // Follows the rounded corners of a panel on the owner, or the light would spill over them.
        float radius = SceneObject.Parent?.GetComponent<Panel>()?.Style.Radius ?? 0;
        if (radius > 0)
        {
            context.Canvas.DrawRoundRect(context.Rect, radius, radius, paint);
        }
        else
        {
            context.Canvas.DrawRect(context.Rect, paint);
        }
    }
}
