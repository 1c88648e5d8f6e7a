using System.Text;

namespace Studio.Game;

public static partial class LogSpooler
{
    /// <summary>Gets the address that today's lines may be uploaded to.</summary>
    public static async Task<bool> LoadStorageLink(string overrideBlobId)
    {
        string name = overrideBlobId.Length > 0 ? overrideBlobId : DayName();
        var url = await ServiceLocator.StorageManager.GetSignedUrl(new DesiredUrl(SignedUrlAction.Post, "LogFile", name));
        GameApp.Current.State.Logs.FileUrl = url ?? GameApp.Current.State.Logs.FileUrl;
        return url is not null;
    }

    /// <summary>Null before <see cref="LoadStorageLink"/>.</summary>
    public static string? GetLogFileUrl() => GameApp.Current.State.Logs.FileUrl?.FullUrl;

    /// <summary>Gives the last lines to the services, for support, under the name of the day on which that is. False without an address.</summary>
    public static Task<bool> UploadLogs() => UploadLogs("");

    /// <inheritdoc cref="UploadLogs()"/>
    /// <param name="overrideBlobId">Another name than the day's.</param>
    public static async Task<bool> UploadLogs(string overrideBlobId)
    {
        await LoadStorageLink(overrideBlobId);
        if (GameApp.Current.State.Logs.FileUrl is not { } url)
        {
            return false;
        }

        string tail = ReadTail();
        if (tail.Length > 0)
        {
            await ServiceLocator.Requests.Execute(url, Encoding.UTF8.GetBytes(tail));
        }

        return true;
    }
}
