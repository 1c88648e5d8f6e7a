using System.Text;

namespace Studio.Game;

public static partial class LogSpooler
{
    /// <summary>Requests the URL for uploading today's lines.</summary>
    public static async Task<bool> LoadStorageLink(string overrideBlobId)
    {
        string name = overrideBlobId.Length > 0 ? overrideBlobId : DayName();
        var url = await ServiceLocator.StorageManager.GetSignedUrl(new DesiredUrl(SignedUrlAction.Post, "LogFile", name));
        GameApp.Current.State.Logs.FileUrl = url ?? GameApp.Current.State.Logs.FileUrl;
        return url is not null;
    }

    /// <summary>Null before <see cref="LoadStorageLink"/>.</summary>
    public static string? GetLogFileUrl() => GameApp.Current.State.Logs.FileUrl?.FullUrl;

    /// <summary>Uploads the latest lines for support, under today's name. Returns false if there is no upload URL.</summary>
    public static async Task<bool> UploadLogs()
    {
        await LoadStorageLink("");
        return await SendLogs();
    }

    /// <summary>Uploads the latest lines to the URL from <see cref="LoadStorageLink"/>. Returns false if that fails.</summary>
    public static async Task<bool> SendLogs()
    {
        if (GameApp.Current.State.Logs.FileUrl is not { } url)
        {
            return false;
        }

        string tail = ReadTail();
        return tail.Length == 0 || (await ServiceLocator.Requests.Execute(url, Encoding.UTF8.GetBytes(tail))).Success;
    }
}
