using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Fits pictures into their parents.</summary>
public static class RawImageExtensions
{
    /// <summary>Makes a picture as large as its parent allows, without distorting it. Also works if the picture is rotated by 90 degrees.</summary>
    /// <param name="padding">The fraction of the parent's size that stays empty.</param>
    public static Vector2 SizeToParent(this Picture image, float padding = 0)
    {
        var size = Vector2.Zero;
        if (image.Sprite is { } sprite)
        {
            if (image.SceneObject.Parent is not { } parent)
            {
                return image.Transform.SizeDelta;
            }

            var room = parent.Transform.Size * (padding > 0 ? 1 - padding : 1);
            if (MathF.Abs(MathF.Round(image.Transform.Rotation)) % 180 == 90)
            {
                room = new Vector2(room.Y, room.X);
            }

            size = new Vector2(sprite.Width, sprite.Height) * MathF.Min(room.X / sprite.Width, room.Y / sprite.Height);
        }

        image.Transform.SetSize(size);
        return size;
    }
}
