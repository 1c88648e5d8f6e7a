using Studio.Engine;

namespace Studio.Game;

/// <summary>Puts the icons of content into the interface.</summary>
public sealed partial class UIManager
{
    private static readonly Logger _iconLog = Logger.For<UIManager>();

    /// <summary>Fills a rect with an asset, in place of whatever was in it. Gives what was made, if anything.</summary>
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

        // Another icon may have come meanwhile.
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

    /// <summary>The picture of a reward: one of its own, or that of what it gives.</summary>
    public Task<SceneObject?> SetIcon(RectTransform rect, Grant grant) =>
        grant.OverrideIcon is { Path.Length: > 0 } icon ? SetImage(rect, icon) : SetIcon(rect, grant.GrantSubjectId);

    /// <summary>The icon of a template; tiles show as themselves, and collectibles on the rect's own picture.</summary>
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
