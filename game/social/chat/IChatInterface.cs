namespace Tarvello;

/// <summary>What the chat screen needs of a channel.</summary>
public interface IChatInterface;

public sealed class ChatMessageModel;
