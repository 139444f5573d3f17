using System.Text;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the player must be told about the save.</summary>
public enum SaveNotice
{
    NONE,
    /// <summary>The newest save was damaged. The game goes on from the one before.</summary>
    RESTORED,
    /// <summary>There was a save, and neither it nor a copy can be read. What is left of it is kept beside the new game.</summary>
    LOST,
    /// <summary>Nothing can be written: the disk is full or closed. It is tried again and again.</summary>
    FAILING,
}

/// <summary>Keeps the game on this computer, and hands a second copy to the service.</summary>
public sealed class SaveStorage(Preferences preferences, PlayfabManager playfab)
{
    const string
        SAVE_DATA_STRING = "save_data",
        SAVE_DATA_MIGRATION_BACKUP_KEY = "migration_backup_save_data",
        MIGRATION_BACKUP_INDEX_KEY = "migration_backup_index",
        MIGRATION_BACKUP_FLAG_KEY = "migration_backup_flag";

    const int MIGRATION_BACKUPS = 6;
    const float RETRY_PERIOD = 10;

    SaveNotice loadNotice = preferences.isRestored ? SaveNotice.RESTORED : preferences.isLost ? SaveNotice.LOST : SaveNotice.NONE;
    float retryTimer;

    public float timeSinceLastSave { get; private set; }

    public SaveNotice notice => preferences.isFailing ? SaveNotice.FAILING : loadNotice;

    public void OnNoticeSeen() => loadNotice = SaveNotice.NONE;

    /// <summary>The service still holds the save of an older version, which it must copy before it is written over.</summary>
    public bool cloudSaveMustBeBackedUp
    {
        get => preferences.GetInt(MIGRATION_BACKUP_FLAG_KEY) == 1;
        set => preferences.SetInt(MIGRATION_BACKUP_FLAG_KEY, value ? 1 : 0);
    }

    public bool HasSave() => preferences.Has(SAVE_DATA_STRING);

    public void Update(float dt)
    {
        timeSinceLastSave += dt;
        if (!preferences.isFailing || (retryTimer += dt) < RETRY_PERIOD) return;
        retryTimer = 0;
        preferences.Flush();
    }

    // ---------------------------------------------------------------- writing

    public void Save(Simulator sim)
    {
        timeSinceLastSave = 0;
        var save = SaveLoadManager.GenerateSaveData(sim);
        // Before the first ring there is nothing to lose.
        if (save.unlockedTotemIds.Count == 0) return;
        var json = SaveText.Write(save);
        preferences.SetString(SAVE_DATA_STRING, EncodeString(json));
        preferences.Flush();
        if (cloudSaveMustBeBackedUp) BackupCloudSave();
        else if (!playfab.forceUpdate) playfab.Save(json, () => sim.OnSaved(save.saveTime));
    }

    public void BackupCloudSave() => playfab.BackupSaveData(isSuccess => cloudSaveMustBeBackedUp &= !isSuccess);

    /// <summary>The player wants to begin again. The old game stays in a file of its own, for a change of mind.</summary>
    public void Reset(Simulator old)
    {
        var json = SaveText.Write(old);
        preferences.KeepForever("old-save-", json);
        playfab.SaveAsOld(json);
        preferences.DeleteAll();
    }

    // ---------------------------------------------------------------- reading

    /// <summary>
    /// Builds the game from the newest save that gives one. A damaged save is set aside, so that the next start doesn't stumble over it again.
    /// </summary>
    public Simulator? Load(Func<SaveData, Simulator> build)
    {
        var wasDamaged = false;
        foreach (var text in GetSaves())
        {
            try
            {
                var save = Read(text);
                if (!wasDamaged && save.gameVersion != Cheats.version)
                {
                    MigrationBackupLocalSave();
                    cloudSaveMustBeBackedUp = true;
                }
                var sim = build(save);
                if (wasDamaged) loadNotice = SaveNotice.RESTORED;
                return sim;
            }
            catch (Exception error)
            {
                Log.Write($"A save can't be read: {error}");
                if (wasDamaged) continue;
                wasDamaged = true;
                preferences.KeepForever("damaged-save-", text);
                preferences.Delete(SAVE_DATA_STRING);
            }
        }
        if (wasDamaged) loadNotice = SaveNotice.LOST;
        return null;
    }

    /// <summary>Newest first.</summary>
    IEnumerable<string> GetSaves()
    {
        if (HasSave()) yield return preferences.GetString(SAVE_DATA_STRING);
        foreach (var text in preferences.GetOlderStrings(SAVE_DATA_STRING)) yield return text;
        var next = preferences.GetInt(MIGRATION_BACKUP_INDEX_KEY);
        for (var i = 1; i <= MIGRATION_BACKUPS; i++)
            if (GetBackupKey((next - i + MIGRATION_BACKUPS) % MIGRATION_BACKUPS) is var key && preferences.Has(key)) yield return preferences.GetString(key);
    }

    static SaveData Read(string text)
    {
        var log = new List<string>();
        var save = SaveText.Parse(DecodeString(text), log);
        foreach (var line in log) Log.Write(line);
        return save;
    }

    /// <summary>Keeps the save as another version wrote it.</summary>
    void MigrationBackupLocalSave()
    {
        var currentBackupIndex = Math.Clamp(preferences.GetInt(MIGRATION_BACKUP_INDEX_KEY), 0, MIGRATION_BACKUPS - 1);
        preferences.SetString(GetBackupKey(currentBackupIndex), preferences.GetString(SAVE_DATA_STRING));
        preferences.SetInt(MIGRATION_BACKUP_INDEX_KEY, (currentBackupIndex + 1) % MIGRATION_BACKUPS);
    }

    static string GetBackupKey(int index) => $"{SAVE_DATA_MIGRATION_BACKUP_KEY}_{index}";

    static string EncodeString(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>A save that somebody wrote by hand may be plain text.</summary>
    static string DecodeString(string text) => text.StartsWith('{') ? text : Encoding.UTF8.GetString(Convert.FromBase64String(text));
}
