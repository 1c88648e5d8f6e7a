using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Places new objects in their parents, and shows pictures.</summary>
public static partial class UIUtils
{
    private static readonly Logger _log = Logger.For(typeof(UIUtils));

    /// <summary>Moves an object into a parent: centred, or stretched over the whole parent if <paramref name="setOffsets"/> is true.</summary>
    public static void SetParent(SceneObject item, SceneObject parent, bool setOffsets)
    {
        item.SetParent(parent, keepWorldPlace: true);
        var rect = item.Transform;
        rect.LocalScale = Vector3.One;
        rect.Rotation = 0;
        rect.Pivot = new Vector2(0.5f);
        if (setOffsets)
        {
            rect.Stretch();
        }

        rect.LocalPosition = Vector3.Zero;
        item.Layer = parent.Layer;
    }

    /// <summary>Centres an object in a parent, and scales it to the largest size that fits.</summary>
    public static void SetParentScaleToFit(RectTransform item, RectTransform parent)
    {
        item.SceneObject.SetParent(parent.SceneObject);
        item.AnchoredPosition = Vector2.Zero;
        float scale = MathF.Min(parent.Width / item.Width, parent.Height / item.Height);
        item.LocalScale = new Vector3(scale, scale, 1);
    }

    /// <summary>Creates an object from an asset, which can be a layout or a picture. Returns null if the asset doesn't exist.</summary>
    public static async Task<SceneObject?> CreateIcon(string path, string? bundleId = null)
    {
        if (string.IsNullOrEmpty(bundleId) && FindPicture(path) is { } sprite)
        {
            var picture = new SceneObject(path);
            picture.AddComponent(new Picture { Sprite = sprite, IsTouchable = false });
            return picture;
        }

        return await ServiceLocator.AssetManager.CreateAsset(path, bundleId);
    }

    public static Task<Sprite?> SetSprite(Picture image, AssetRef? asset)
    {
        if (asset is not null)
        {
            return SetSprite(image, asset.Path);
        }

        _log.Error("Can't set icon, asset ref was null");
        return Task.FromResult<Sprite?>(null);
    }

    public static async Task<Sprite?> SetSprite(Picture image, string path)
    {
        var sprite = await ServiceLocator.AssetManager.LoadAsset<Sprite>(path);
        if (sprite is not null && image.Exists())
        {
            image.Sprite = sprite;
        }

        return sprite;
    }

    /// <summary>Shows the picture of a layout's root object.</summary>
    public static async Task<Sprite?> SetSpriteFromPrefab(Picture image, string path)
    {
        var template = await ServiceLocator.AssetManager.LoadAsset<SceneObject>(path);
        var sprite = template?.GetComponent<Picture>()?.Sprite;
        if (sprite is not null && image.Exists())
        {
            image.Sprite = sprite;
        }

        return sprite;
    }

    /// <summary>Removes a picture from its object. Its pixels are freed when nothing else uses them.</summary>
    public static void DestroyImageRefs(Picture? image)
    {
        if (image.Exists())
        {
            image.Sprite = null;
            image.SceneObject.Destroy(image);
        }
    }

    /// <summary>Returns the object's path from the root, for log messages.</summary>
    public static string GetGameObjectStackString(SceneObject item) => item.Path;

    public static SceneObject GetRootGameObject(SceneObject item)
    {
        while (item.Parent is { } parent)
        {
            item = parent;
        }

        return item;
    }

    /// <summary>Returns the object's ancestor directly below the root.</summary>
    public static SceneObject GetPenultimateRootGameObject(SceneObject item)
    {
        while (item.Parent is { Parent: not null } parent)
        {
            item = parent;
        }

        return item;
    }

    internal static Sprite? FindPicture(string path) =>
        GameApp.Current.Assets.Find(path, ".webp", ".png", ".jpg") is null ? null : GameApp.Current.Engine!.Sprites.Find(path);
}
