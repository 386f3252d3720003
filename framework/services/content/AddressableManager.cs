namespace OrrisKit;

/// <summary>Loads downloadable content. The game ships everything that it shows, so nothing asks for any yet.</summary>
public sealed class AddressableManager;
