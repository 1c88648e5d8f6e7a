using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows icons from the content in the interface.</summary>
public sealed partial class UIManager
{
    private static readonly Logger _iconLog = Logger.For<UIManager>();

    /// <summary>Replaces the children of a rect with an asset. Returns the created object, or null if there is none.</summary>
    public async Task<SceneObject?> SetImage(RectTransform rect, AssetRef? ar)
    {
        if (ar is null)
        {
            _iconLog.Error("Can't set icon, asset ref was null");
            return null;
        }

        var holder = rect.SceneObject;
        holder.DestroyAllChildren();
        var icon = await UIUtils.CreateIcon(ar.Path, ar.BundleId);
        if (!holder.Exists())
        {
            icon.Live()?.Destroy();
            return null;
        }

        // Another icon may have been set while this one was loading.
        holder.DestroyAllChildren();
        if (icon.Exists())
        {
            UIUtils.SetParent(icon, holder, setOffsets: true);
        }

        if (holder.GetComponent<Picture>() is { } placeholder)
        {
            placeholder.Enabled = false;
        }

        return icon;
    }

    public Task<SceneObject?> SetIcon(RectTransform rect, AssetComponent? ac) => SetImage(rect, ac?.Icon);

    public Task<SceneObject?> SetHeroIcon(RectTransform rect, AssetComponent? ac) => SetImage(rect, ac?.HeroIcon ?? ac?.Icon);

    public Task<SceneObject?> SetIcon(RectTransform rect, EntityTemplate et) => SetIcon(rect, et.Components?.Asset);

    /// <summary>Shows the icon of a reward: its own if it has one, else the icon of what it grants.</summary>
    public Task<SceneObject?> SetIcon(RectTransform rect, Grant grant) =>
        grant.OverrideIcon is { Path.Length: > 0 } icon ? SetImage(rect, icon) : SetIcon(rect, grant.GrantSubjectId);

    /// <summary>Shows the icon of a template. Tile styles show a tile; collectibles use the picture on the rect itself.</summary>
    public async Task<SceneObject?> SetIcon(RectTransform rect, int etid)
    {
        if (FindTemplate(etid) is not { } et)
        {
            return null;
        }

        if (et.Components?.TileStyle is { } tile)
        {
            return await SetImage(rect, tile.TilePrefab);
        }

        if (et.Tags.Contains(EntityTag.Collectible))
        {
            if (rect.SceneObject.GetComponent<Picture>() is { } picture)
            {
                picture.Enabled = true;
                await UIUtils.SetSprite(picture, et.Components?.Asset?.Icon);
            }

            return null;
        }

        return await SetIcon(rect, et);
    }

    public async Task<SceneObject?> SetHeroIcon(RectTransform rect, int etid) =>
        FindTemplate(etid) is { } et ? await SetHeroIcon(rect, et.Components?.Asset) : null;

    public Task<SceneObject?> SetIcon(SceneObject holder, int etid) => SetIcon(holder.Transform, etid);

    public Task<SceneObject?> SetIcon(Picture image, int etid)
    {
        image.Enabled = false;
        return SetIcon(image.Transform, etid);
    }

    /// <inheritdoc cref="SetIcon(RectTransform, Grant)"/>
    public Task<SceneObject?> SetIcon(Picture image, Grant grant)
    {
        image.Enabled = false;
        return SetIcon(image.Transform, grant);
    }

    public Task<SceneObject?> SetIcon(Picture image, AssetRef? asset)
    {
        image.Enabled = false;
        return SetImage(image.Transform, asset);
    }

    public Task<SceneObject?> SetHeroIcon(Picture image, int etid)
    {
        image.Enabled = false;
        return SetHeroIcon(image.Transform, etid);
    }

    private static EntityTemplate? FindTemplate(int etid)
    {
        var et = GameState.Player.GetEntityTemplateById(etid);
        if (et is null)
        {
            _iconLog.Error($"Couldn't find an et by id {etid}");
        }

        return et;
    }
}
